/*
 * Describes the form for a delivery address as rows with their fields, prompts and complaints, and
 * leaves its state and checking to useRowForm. The field names are those that saveAddress in
 * addresses.ts reads and sends.
 */
import { checkMobile } from '@/helpers/validators'
import { must } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import { useRowForm } from '@/ui/forms/useRowForm'

/**
 * `checkFirst` puts the name before the detailed address, unlike the rows on the screen. A new
 * required field needs a place in both.
 */
export const useAddressForm = () =>
  useRowForm(
    [
      {
        rows: [
          regionRow('城市', 'city', '请选择城市'),
          {
            kind: 'text',
            title: '详细地址',
            field: 'addrDiv',
            required: true,
            missing: '请填写详细地址',
            prompt: '请输入详细地址',
          },
          {
            kind: 'text',
            title: '姓名',
            field: 'userName',
            required: true,
            missing: '请填写姓名',
            prompt: '请输入姓名',
          },
          {
            kind: 'text',
            title: '电话',
            field: 'phone',
            required: true,
            missing: '请填写电话',
            prompt: '请输入电话',
            keyboard: 'tel',
            checks: [must(checkMobile, '电话格式不正确，请重新输入')],
          },
          {
            kind: 'switch',
            title: '设为默认地址',
            field: 'addrstate',
            // The switch is a boolean, but the server gets a number: on sends 10, the status that
            // isDefault looks for, and off sends 1.
            send: isOn => ({ addrstate: isOn ? (10 as const) : (1 as const) }),
          },
        ],
      },
    ],
    { checkFirst: ['city', 'userName', 'addrDiv', 'phone'] },
  )
