/*
 * Defines two sets of string constants, each with a type of the same name that is the union of its
 * values. The reason values are also the keys of the stored queue filters, so changing one would
 * drop the moderator's saved choice for it.
 */
import type { ValueOf } from '#web/core-ui/theme';

export const VodeDerCategory = {
  Ableism: 'ableism',
  Aggression: 'aggression',
  Homophobia: 'homophobia',
  Misogyny: 'misogyny',
  Namecalling: 'namecalling',
  Racism: 'racism',
  SexualHarassment: 'sexual_harassment',
  Sexual: 'sexwords',
  Profanity: 'swearing',
  SmartDetection: 'smart-detection',
} as const;
export type VodeDerCategory = ValueOf<typeof VodeDerCategory>;

/** Why a message was caught, as the GraphQL type name of its reason. */
export const CaughtMessageReasonType = {
  VodeDer: 'VodeDerCaughtMessageReason',
  ChannelBlockedTerm: 'BlockedTermCaughtMessageReason',
  ChannelBlockedLink: 'LinkCaughtMessageReason',
  Baseline: 'BaselineCaughtMessageReason',
} as const;
export type CaughtMessageReasonType = ValueOf<typeof CaughtMessageReasonType>;
