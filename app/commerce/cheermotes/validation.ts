import { type CheerLookup, parseTokenForCheer } from '#app/chat/util';
import type { CheerMinimums } from './settings';

export interface CheerRules {
  cheerLookup: CheerLookup;
  minimums: CheerMinimums;
  /** The viewer's Zibs; null while unknown, which leaves the decision to the service. */
  zibsBalance: number | null;
  zibsEnabled: boolean;
  isOwnChannel: boolean;
  /** Whether this cheer has been sent before and may have been charged. The service charges it once. */
  isRetry?(cheer: { content: string; zibs: number }): boolean;
}

/** Why a typed cheer can't be cheered, as analytics name it. */
export type CheerErrorType =
  'channel_ineligible' | 'own_channel' | 'below_min' | 'below_min_emote' | 'zibs_unavailable';

/** The cheer in a text. `zibs` is the sum of its cheermotes. */
export type TypedCheer =
  | { type: 'valid'; zibs: number }
  /** An error that doesn't block sending lets the text go out as a plain message. */
  | { type: 'error'; zibs: number; errorType: CheerErrorType; blocksSending: boolean };

/** The amounts of the cheermotes in a text. Only whole words count. */
export const cheerAmountsIn = (text: string, cheerLookup: CheerLookup): number[] =>
  text.split(/\s+/).flatMap((word) => {
    const amount = parseTokenForCheer(word, cheerLookup)?.amount;
    return amount && Number.isSafeInteger(amount) ? amount : [];
  });

/** Reads and checks the cheer in a text. Null for a text without one. */
export function validateCheer(text: string, rules: CheerRules): TypedCheer | null {
  const amounts = cheerAmountsIn(text, rules.cheerLookup);
  if (amounts.length === 0) return null;
  const zibs = amounts.reduce((sum, amount) => sum + amount);
  const error = (errorType: CheerErrorType, blocksSending = true) =>
    ({ type: 'error', zibs, errorType, blocksSending }) as const;

  if (!rules.zibsEnabled) return error('channel_ineligible', false);
  if (rules.isOwnChannel) return error('own_channel', false);
  if (zibs < rules.minimums.cheerMinimumZibs) return error('below_min');
  if (Math.min(...amounts) < rules.minimums.emoteMinimumZibs) return error('below_min_emote');
  const isShort = rules.zibsBalance !== null && zibs > rules.zibsBalance;
  if (isShort && !rules.isRetry?.({ content: text, zibs })) return error('zibs_unavailable');
  return { type: 'valid', zibs };
}

/** The error to show and report for a typed cheer, or null. */
export const zibsCardCheerError = (state: TypedCheer): CheerErrorType | null =>
  state.type === 'error' ? state.errorType : null;

/** Whether the viewer must change the message or buy Zibs before it can be sent. */
export const isErrorState = (state: TypedCheer): boolean => state.type === 'error' && state.blocksSending;
