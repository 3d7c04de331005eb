import type { RewardOption } from './reward-options';

/**
 * What each automatic reward gives for points, and so what a tap on its tile opens. A message also needs its mutation in
 * `redemption/requests.ts`. The power-ups are only named in chat. The service can offer types that aren't here: they show
 * as "Reward", and open nothing.
 */
const GIVES = {
  SEND_HIGHLIGHTED_MESSAGE: 'message',
  SINGLE_MESSAGE_BYPASS_SUB_MODE: 'message',
  RANDOM_SUB_EMOTE_UNLOCK: 'random-emote',
  CHOSEN_SUB_EMOTE_UNLOCK: 'chosen-emote',
  CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK: 'chosen-emote',
  SEND_ANIMATED_MESSAGE: 'power-up',
  SEND_GIGANTIFIED_EMOTE: 'power-up',
  CELEBRATION: 'power-up',
} as const;

/** The types that the app knows. A table of texts for them is a `Record`, so that the compiler asks for each. */
export type AutomaticRewardType = keyof typeof GIVES;

/** What an automatic reward gives, or undefined for a custom one and for a type that the app doesn't know. */
export const givenBy = ({ kind, automaticType }: Partial<RewardOption>) =>
  kind === 'automatic' && automaticType && Object.hasOwn(GIVES, automaticType)
    ? GIVES[automaticType as AutomaticRewardType]
    : undefined;
