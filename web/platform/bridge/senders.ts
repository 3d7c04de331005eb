import { PortalBridgePlugin } from './bridge-plugin';

export interface ConfirmOptions {
  /** An id that pairs the request with its response. */
  portalsEventHookActionType?: string;
  [option: string]: unknown;
}

export interface ReportFields {
  targetUserID: string;
  [field: string]: unknown;
}

const send = (eventName: string, data?: object) => PortalBridgePlugin.dispatchEvent({ eventName, data });

export function sendTapUsername(login: string, sourceType?: string | null, sourceId?: string | null): void {
  send('tap-username', { login });
  send('tap-username-with-source', { login, sourceType: sourceType ?? '', sourceId: sourceId ?? '' });
  window.ModViewMobileWidgetWebviewMethods?.onTapUsername?.(login);
}

export const sendTapPrediction = (channelLogin: string): void => send('tap-prediction', { channelLogin });

export const sendConfirmAction = (options?: ConfirmOptions): void => send('confirm-action', options);

export const sendToast = (toast: object): void => send('toast', toast);

export const sendReportUser = (report: ReportFields & { targetUserLogin: string }): void =>
  send('report-user', report);
