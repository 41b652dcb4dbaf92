/*
 * Describes the form of a supply listing as groups of rows for useRowForm: product, contact, class
 * with remarks, and pictures. The class row is shared with the demand form and gets only a star
 * and a prompt of its own here, while isMember decides whether the switch for the chain is
 * visible. Length limits build their message from the number of characters in excess. The
 * checkFirst list names six fields in an order that differs from the rows on screen, so moving a
 * row doesn't change that order.
 */
import { useApp } from '@/core/app'
import { checkMobile, verifyInteger } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { pictureFormat } from '@/ui/pickers/outputSize'
import { chainClassRow } from './chainClasses'

/**
 * One to seven digits, then optionally a point with one or two more. So 0, which the prompt asks
 * for when the price is to be negotiated, passes, as do 12.5 and 9999999.99. Refused are 10000000,
 * 1.234, '.5', '12.' and anything with a sign or a blank.
 */
const isUnitPrice = (text: string) => /^\d{1,7}(\.\d{1,2})?$/.test(text)

/** What a supply listing says. */
export function useSupplyForm(isMember: () => boolean) {
  const app = useApp()
  return useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '产品名称',
            field: 'materialName',
            required: true,
            starred: true,
            prompt: '请输入产品名称(30个字以内)',
            checks: [atMost(30, excess => `产品名称过长,超出${excess}字`)],
          },
          {
            kind: 'number',
            title: '产品单价',
            field: 'price',
            required: true,
            starred: true,
            above: true,
            prompt: '请输入产品单价,详谈请输入0即可',
            checks: [must(isUnitPrice, '产品单价只能是数字，精确到小数点后两位，最高百万位')],
          },
          {
            kind: 'number',
            title: '供应数量',
            field: 'materailQty',
            required: true,
            starred: true,
            keyboard: 'numeric',
            prompt: '请输入供应数量',
            checks: [must(verifyInteger, '供应数量只能是整数')],
          },
        ],
      },
      {
        rows: [
          {
            kind: 'text',
            title: '联系人',
            field: 'contacts',
            required: true,
            starred: true,
            prompt: '请输入联系人',
            checks: [atMost(10, excess => `联系人名称过长,超出${excess}字`)],
          },
          {
            kind: 'text',
            title: '联系电话',
            field: 'phone',
            required: true,
            starred: true,
            keyboard: 'tel',
            prompt: '请输入联系电话',
            checks: [must(checkMobile, '电话格式不对，请重新输入！')],
          },
        ],
      },
      {
        rows: [
          { ...chainClassRow(app, isMember), starred: true, prompt: '请选择所属行业' },
          {
            kind: 'switch',
            title: '进入到产业链',
            field: 'isChain',
            visible: isMember,
          },
          {
            kind: 'lines',
            title: '备注信息',
            field: 'remarks',
            inPlace: true,
            prompt: '请输入备注信息',
            lastChecks: [atMost(250, excess => `备注信息过长,超出${excess}字`)],
          },
        ],
      },
      {
        rows: [
          {
            kind: 'pictures',
            title: '产品图片',
            field: 'images',
            folder: app._const.img_url_124,
            max: 6,
            full: '最多添加6张产品图片',
            format: { ...pictureFormat, aspectRatio: 4 / 3 },
            upload: 'upd_file_logo',
            // The position keeps the names of several pictures apart: position 2 gives
            // supply2.png.
            fileName: position => `supply${position}.png`,
          },
        ],
      },
    ],
    { checkFirst: ['phone', 'contacts', 'materialName', 'price', 'materailQty', 'remarks'] },
  )
}
