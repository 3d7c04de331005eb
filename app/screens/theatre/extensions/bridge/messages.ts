import { isRecord, parseJson } from '#app/platform';

const ACTIONS = [
  'onExtensionLoaded',
  'onExtensionLoadFailed',
  'onFollowRequestModal',
  'onUseZibsRequestModal',
  'onIdShareRequestModal',
  'onUseZibsRequestZibsBalanceUpdated',
  'onShowZibsBalance',
  'onIdentityLinked',
  'onTrackEvent',
  'onShowUseZibsSuccess',
  'onMinimize',
] as const;

/** A message of the container page. Only its action is checked: the other fields can hold anything. */
export interface NativeBridgeMessage {
  action: (typeof ACTIONS)[number];
  [field: string]: unknown;
}

const isBridgeMessage = (value: unknown): value is NativeBridgeMessage =>
  isRecord(value) && ACTIONS.some((action) => action === value.action);

export function parseNativeBridgeMessage(text: string): NativeBridgeMessage | null {
  const value = parseJson(text);
  return isBridgeMessage(value) ? value : null;
}

/** The functions of the page's global `Bridge`. ../README.md lists their arguments. */
export type BridgeFunction =
  | 'LoadMobileExtension'
  | 'UpdateContext'
  | 'InvokeUseZibsRequestCallback'
  | 'InvokeFollowRequestCallback'
  | 'InvokeIdentityCallback';

/** The script that calls a function of the page. */
export const bridgeCall = (name: BridgeFunction, ...args: unknown[]): string =>
  `Bridge.${name}(${args.map((value) => JSON.stringify(value) ?? 'undefined').join(',')});true;`;
