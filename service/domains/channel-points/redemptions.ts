/*
 * Carries out redemptions of custom rewards and messages paid for with automatic rewards. Both
 * follow the same order: turn away a repeated transaction, check the request against the reward
 * and the wallet, put any text through the chat room's rules, and charge last. A refusal at any
 * step returns an error code before payment. Custom redemptions are then counted in the wallet and
 * on the reward, and announced to subscribers of the channel's topics.
 */
import { randomUUID } from 'node:crypto';
import { channelPointsRewardRedeemed } from '#app/pubsub/topics';
import { messageLine } from '../../chat/lines';
import { admitMessage, isExcluded } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import type { World } from '../../world';
import { spendZibs } from '../cheering';
import { type Account, spendOnce } from './actions';
import type { CustomReward } from './catalogue';
import { publishReward } from './reward-pushes';
import {
  automaticRewardOf,
  book,
  isBooked,
  isCoolingDown,
  isUsedUp,
  pointsSettingsOf,
  walletOf,
} from './state';

/**
 * Beside the ids and the text, this repeats the price, title and prompt that the client showed, so
 * that a viewer never pays for a reward that has changed since.
 */
interface RedeemInput {
  rewardID: string;
  cost: number;
  zibsCost?: number | null;
  title: string;
  prompt?: string | null;
  textInput?: string | null;
  transactionID: string;
}

/** The error codes for a chat room's refusals of a reward's text. */
const ROOM_REFUSALS: Record<string, string | undefined> = {
  MSG_BANNED: 'USER_HAS_CHAT_CONSEQUENCE',
  MSG_TIMEDOUT: 'USER_HAS_CHAT_CONSEQUENCE',
  MSG_R9K: 'MSG_DUPLICATE',
};

const isSubscribed = (world: World, { viewer, channel }: Account): boolean =>
  world.subscriptions.get(viewer.id)?.has(channel.id) ?? false;

/**
 * Returns the first reason that applies, so the order decides which code a client gets: the
 * viewer's standing, then the reward's state, then its limits, and the balance last. It charges
 * and counts nothing.
 */
function refusalOf(world: World, account: Account, reward: CustomReward, input: RedeemInput): string | null {
  const { viewer, channel } = account;
  const { maxPerStream, maxPerUserPerStream } = reward;
  const wallet = walletOf(world, viewer, channel);
  // A field left out counts as null, so a client may omit zibsCost for a points reward. Missing
  // text for a reward that requires it is reported as a mismatch too.
  const isAsSeen =
    input.cost === reward.cost &&
    (input.zibsCost ?? null) === reward.zibsCost &&
    input.title === reward.title &&
    (input.prompt ?? null) === reward.prompt &&
    (Boolean(input.textInput) || !reward.isUserInputRequired);
  if (isExcluded(world, viewer, channel)) return 'USER_BANNED';
  if (!isAsSeen) return 'PROPERTIES_MISMATCH';
  if (!reward.isEnabled || reward.isPaused || reward.isSoldOut) return 'DISABLED';
  if (reward.isSubOnly && !isSubscribed(world, account)) return 'FORBIDDEN';
  // Limits are counted per stream, so a reward that has one cannot be redeemed while there is no
  // stream. Rewards without limits go on.
  if (!channel.stream && (maxPerStream > 0 || maxPerUserPerStream > 0)) return 'STREAM_NOT_LIVE';
  if (isUsedUp(reward)) return 'MAX_PER_STREAM';
  if (maxPerUserPerStream > 0 && (wallet.redemptions.get(reward.id) ?? 0) >= maxPerUserPerStream) {
    return 'MAX_PER_USER_PER_STREAM';
  }
  if (isCoolingDown(world, reward)) return 'GLOBAL_COOLDOWN';
  // Both balances are checked whatever the pricing type. A points reward has a null zibsCost, read
  // as 0, and a Zibs reward such as 'Fireworks' has a points cost of 0, so the check that does not
  // concern it passes.
  if (Number(viewer.zibsBalance ?? 0) < (reward.zibsCost ?? 0)) return 'INSUFFICIENT_BALANCE';
  return wallet.balance < reward.cost ? 'NOT_ENOUGH_POINTS' : null;
}

/** Says a reward's text in chat if the room admits it. Returns an error code, or null. */
function sayWithReward(
  service: ServiceContext,
  { viewer: user, channel }: Account,
  message: { rewardId: string; text: string; passesSubsOnly?: boolean },
): string | null {
  const { rewardId, text, passesSubsOnly } = message;
  // The same id goes to the room's rules and onto the chat line, so both speak of one message.
  const id = randomUUID();
  const verdict = admitMessage(service, { id, user, channel, text, passesSubsOnly });
  // No verdict means admitted. A withheld message and any drop reason missing from the table
  // become 'CHANNEL_SETTINGS', while MSG_R9K, for example, becomes 'MSG_DUPLICATE'.
  if (verdict) return (verdict !== 'withheld' && ROOM_REFUSALS[verdict.dropReason]) || 'CHANNEL_SETTINGS';
  const tags = { id, 'custom-reward-id': rewardId };
  service.sayInChat(channel.login, messageLine(service.world, user, channel, text, tags));
  return null;
}

/**
 * Must run after payment. The counts go up before the push is sent, because publishReward works
 * out the stock from them.
 */
function recordRedemption(service: ServiceContext, { viewer, channel }: Account, reward: CustomReward): void {
  // Read once, so that the cooldown and redeemed_at start from the same moment.
  const now = service.world.now();
  const { redemptions } = walletOf(service.world, viewer, channel);
  redemptions.set(reward.id, (redemptions.get(reward.id) ?? 0) + 1);
  reward.redemptionsRedeemedCurrentStream += 1;
  if (reward.cooldownSeconds > 0) {
    // With a cooldown of 15 seconds the reward is blocked until now + 15,000 ms, for all viewers.
    reward.cooldownExpiresAt = new Date(now + reward.cooldownSeconds * 1000).toISOString();
  }
  // Pushes the reward only if this redemption took it out of stock, by starting a cooldown or
  // using up the stream's limit. With a maximum of 3, the third redemption pushes and the first
  // two do not.
  if (reward.cooldownSeconds > 0 || isUsedUp(reward)) publishReward(service, channel, reward);
  const redemption = {
    id: randomUUID(),
    user: { id: viewer.id, login: viewer.login, display_name: viewer.displayName },
    reward: { id: reward.id, is_user_input_required: reward.isUserInputRequired },
    redeemed_at: new Date(now).toISOString(),
  };
  service.publish(channelPointsRewardRedeemed(channel.id), { type: 'reward-redeemed', data: { redemption } });
}

/** Redeems a custom reward for points or Zibs. Returns an error code, or null. */
export function redeemCustomReward(
  service: ServiceContext,
  account: Account,
  input: RedeemInput,
): string | null {
  const { world } = service;
  const { viewer, channel } = account;
  // Comes before the lookup and the checks, so a retry gets the same answer even if the reward has
  // since been removed or used up.
  if (isBooked(world, viewer, input.transactionID)) return 'DUPLICATE_TRANSACTION';
  const reward = pointsSettingsOf(world, channel).customRewards.find(({ id }) => id === input.rewardID);
  if (!reward) return 'NOT_FOUND';
  // The text is said only once refusalOf has found nothing, and it can still be refused by the
  // room. That is why payment waits until after this step.
  const refusal =
    refusalOf(world, account, reward, input) ??
    (reward.isUserInputRequired && input.textInput
      ? sayWithReward(service, account, { rewardId: reward.id, text: input.textInput })
      : null);
  if (refusal) return refusal;

  if (reward.zibsCost) {
    // spendZibs is not given the transaction id, so the id is booked separately. In the points
    // branch, spendOnce receives the id itself.
    spendZibs(service, viewer, reward.zibsCost);
    book(world, viewer, input.transactionID);
  } else spendOnce(service, account, input.transactionID, reward.cost);
  recordRedemption(service, account, reward);
  return null;
}

/** Sends a message that an automatic reward of this type pays for. Returns an error code, or null. */
export const sendRewardMessage =
  (type: 'SEND_HIGHLIGHTED_MESSAGE' | 'SINGLE_MESSAGE_BYPASS_SUB_MODE') =>
  (
    service: ServiceContext,
    account: Account,
    { cost, message, transactionID }: { cost: number; message: string; transactionID: string },
  ): string | null => {
    const { world } = service;
    const { viewer, channel } = account;
    // The custom rewards use another code for the same situation, so the two are not
    // interchangeable for a client.
    if (isBooked(world, viewer, transactionID)) return 'TRANSACTION_ALREADY_COMMITTED';
    const reward = automaticRewardOf(world, channel, type);
    if (!reward?.isEnabled) return 'REWARD_DISABLED';
    // A cost of null means that the channel has set none and the default holds. Once a channel
    // sets 120 for a highlighted message, a client that still sends the default 100 is refused.
    if (cost !== (reward.cost ?? reward.defaultCost)) return 'REWARD_COST_MISMATCH';
    if (walletOf(world, viewer, channel).balance < cost) return 'INSUFFICIENT_POINTS';
    const passesSubsOnly = type === 'SINGLE_MESSAGE_BYPASS_SUB_MODE';
    const refusal = sayWithReward(service, account, { rewardId: reward.id, text: message, passesSubsOnly });
    // Charged only when the room has admitted the message, so a dropped or withheld one is free.
    if (!refusal) spendOnce(service, account, transactionID, cost);
    return refusal;
  };
