import { asRecord, asText } from '#app/host';

export interface ExtensionZibsRequest {
  sku: string;
  zibsRequired: number;
  extensionItemLabel: string | undefined;
  extensionName: string | undefined;
  transactionID: string | undefined;
  zibsBalance: number | undefined;
}

/** `cbId` is the page's own value, and goes back to it with the answer. */
export type FollowPrompt = { kind: 'follow'; cbId: unknown; channel: string };
export type ZibsPrompt = { kind: 'zibs'; cbId: unknown; request: ExtensionZibsRequest };
export type ExtensionPromptRequest = FollowPrompt | ZibsPrompt | { kind: 'identity' };

export const zibsKeyOf = ({ transactionID, sku }: ExtensionZibsRequest): string => transactionID ?? sku;

/** Requests with the same key are one prompt. */
export function promptKeyOf(prompt: ExtensionPromptRequest): string {
  if (prompt.kind === 'follow') return `follow:${prompt.channel}`;
  return prompt.kind === 'zibs' ? `zibs:${zibsKeyOf(prompt.request)}` : 'identity';
}

/** Reads an amount of Zibs: they have no fractions. */
export const asAmount = (value: unknown): number | undefined =>
  typeof value === 'number' && Number.isSafeInteger(value) && value >= 0 ? value : undefined;

/** Reads the `data` of a use-Zibs message. Null without a price: nobody can agree to an unknown amount. */
export function readZibsRequest(data: unknown): ExtensionZibsRequest | null {
  const payload = asRecord(asRecord(asRecord(data).options).payload);
  const zibsRequired = asAmount(payload.zibsRequired);
  if (!zibsRequired) return null;
  return {
    sku: asText(payload.sku) ?? '',
    zibsRequired,
    extensionItemLabel: asText(payload.extensionItemLabel),
    extensionName: asText(payload.extensionName),
    transactionID: asText(payload.transactionId),
    zibsBalance: asAmount(payload.zibsBalance),
  };
}
