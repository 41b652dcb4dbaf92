import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'

it.each([
  ['ethernet', 1, '已切换到有线网络'],
  ['5g', 3, '已切换到移动网络，请注意流量'],
  ['unknown', 3, '已切换到移动网络，请注意流量'],
] as const)('takes %s for a network', async (type, state, toast) => {
  const { app, phone } = await openApp('helpCenter')
  phone.setNetwork(type)
  expect(app.store.index.netWorkState).toBe(state)
  expect(phone.log).toContain(`toast: ${toast}`)
  await expect(app.requestService.request('/usrMallType/queryAllMallType')).resolves.toBeDefined()
})

it('sends nothing without a network, and tells what failed', async () => {
  const { app, phone, platform, sentTo } = await openApp('helpCenter')
  const sent = sentTo('/usrMallType/queryAllMallType').length
  const request = () => app.requestService.request('/usrMallType/queryAllMallType')
  platform.delays.push({ path: '/usrMallType/queryAllMallType', status: 500, times: 1 })
  await expect(request()).rejects.toMatchObject({ type: 'server_error', msg: '请求数据异常' })

  phone.setNetwork('none')
  await expect(request()).rejects.toMatchObject({ type: 'no_Network_Service' })
  expect(app.$toast.text.value).toBe('没有可用的网络服务，请检查网络配置')
  expect(sentTo('/usrMallType/queryAllMallType')).toHaveLength(sent + 1)
})
