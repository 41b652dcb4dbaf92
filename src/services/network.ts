/*
 * Translates the phone's connection type into a report, and a report into a cached state number
 * and a toast. The report for the start and the one for a change differ only in msgType, which
 * picks the wording.
 */
import type { App } from '@/core/app'
import type { ConnectionType, Network } from '@/phone/phone'

type ReportType = 'online_Network' | 'wifi_Network' | 'mobile_Network' | 'no_Network'
/** `msgType` 2 for the state found at start, 1 for a change. */
interface NetworkReport {
  type: ReportType
  msgType: 1 | 2
}

const fixedTypes: Partial<Record<ConnectionType, ReportType>> = {
  none: 'no_Network',
  ethernet: 'online_Network',
  wifi: 'wifi_Network',
}
/**
 * Any type without an entry counts as mobile, so the user is warned about data use in doubtful
 * cases too.
 */
const typeOf = (network: Network): ReportType => fixedTypes[network.type()] ?? 'mobile_Network'

export const getCurrentNetworkStatus = (network: Network, callback: (report: NetworkReport) => void) =>
  callback({ type: typeOf(network), msgType: 2 })

/**
 * The type is read anew at each change.
 */
export const netMonitor = (network: Network, callback: (report: NetworkReport) => void) =>
  network.onChange(() => callback({ type: typeOf(network), msgType: 1 }))

const states: Record<ReportType, [state: number, network?: string]> = {
  no_Network: [0],
  online_Network: [1, '有线网络'],
  wifi_Network: [2, 'wifi网络'],
  mobile_Network: [3, '移动网络，请注意流量'],
}

export function netWorkStatus(app: App, { type, msgType }: NetworkReport) {
  const [state, network] = states[type]
  app.caches.index.netWorkChange(state)
  // Wifi after a change gives "已切换到wifi网络"; without a network there is no name and no toast.
  if (network) app.$toast.show((msgType === 2 ? '正在使用' : '已切换到') + network, 'system')
}
