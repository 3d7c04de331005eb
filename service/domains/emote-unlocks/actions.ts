/*
 * Sells subscriber emotes, plain or modified, for channel points. A request passes from the repeat
 * check through the reward's rules to the choice of an emote; payment follows, and the emote is
 * granted and remembered last. Refusals are returned as error codes, not thrown.
 */
import { isExcluded } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import { grantEmote, perWorld, usableEmotesOf, type WorldEmote } from '../../world';
import { type Account, automaticRewardOf, spendOnce, walletOf } from '../channel-points';
import { emoteVariantsOf } from './variants';

export type UnlockType =
  'RANDOM_SUB_EMOTE_UNLOCK' | 'CHOSEN_SUB_EMOTE_UNLOCK' | 'CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK';

interface UnlockInput {
  cost: number;
  transactionID: string;
  /** The emote to unlock; undefined for a random one. */
  emoteID?: string;
}

/** What each transaction unlocked, so that a repeat can name the emote. */
const unlockedByTransaction = perWorld(() => new Map<string, WorldEmote>());

const refusal = (code: string) => ({ error: { code } });

/** Sells one of a channel's emotes for points. Returns the mutation's payload. */
export function unlockEmote(service: ServiceContext, account: Account, type: UnlockType, input: UnlockInput) {
  const { world } = service;
  const { viewer, channel } = account;
  // Prefixed with the viewer's id, so two viewers may use the same transaction id without getting
  // each other's emote.
  const transaction = `${viewer.id}:${input.transactionID}`;
  const earlier = unlockedByTransaction(world).get(transaction);
  // Comes before the other checks, so a repeat gets its emote named even if the reward has since
  // been disabled or repriced.
  if (earlier) return { emote: earlier, ...refusal('TRANSACTION_ALREADY_COMMITTED') };

  const reward = automaticRewardOf(world, channel, type);
  if (isExcluded(world, viewer, channel)) return refusal('REWARD_FORBIDDEN');
  if (!reward?.isEnabled) return refusal('REWARD_DISABLED');
  // The cost sent must match the current price exactly. A channel's own cost of 0 counts as set;
  // just null or undefined falls back to the default.
  if (input.cost !== (reward.cost ?? reward.defaultCost)) return refusal('REWARD_COST_MISMATCH');

  const offered = emoteVariantsOf(world, channel)
    .flatMap((variant) =>
      type === 'CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK'
        ? variant.modifications.map(({ emote }) => emote)
        : variant.emote,
    )
    .filter(({ id }) => input.emoteID === undefined || id === input.emoteID);
  if (offered.length === 0) return refusal('NO_EMOTES_AVAILABLE');
  const owned = new Set(usableEmotesOf(world, viewer).map(({ id }) => id));
  const lacking = offered.filter(({ id }) => !owned.has(id));
  // With three lacking emotes and a draw of 0.5, the index is floor(1.5) = 1, the second one. With
  // none lacking the lookup gives undefined, which the next line refuses.
  const emote = lacking[Math.floor(world.random() * lacking.length)];
  if (!emote) return refusal('EMOTE_ALREADY_ENTITLED');

  // Paying after the choice means that a viewer who already owns everything on offer isn't
  // charged.
  const payment = spendOnce(service, account, input.transactionID, input.cost);
  if (payment !== 'spent')
    return refusal(payment === 'short' ? 'INSUFFICIENT_POINTS' : 'TRANSACTION_ALREADY_COMMITTED');
  // Modified emotes are built on demand by emoteVariantsOf, so one joins the world's list when it
  // is first sold; the id check prevents duplicates.
  if (!world.emotes.some(({ id }) => id === emote.id)) world.emotes.push(emote);
  grantEmote(world, viewer, emote.id);
  unlockedByTransaction(world).set(transaction, emote);
  return { emote, balance: walletOf(world, viewer, channel).balance };
}
