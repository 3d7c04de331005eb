/*
 * Keeps the points state of each world: settings by channel, wallets by viewer and channel, and
 * the transactions already paid. Settings and wallets are created on first access and then handed
 * out as the same object each time, so callers change state by writing to what they get. The
 * functions about stock derive their answer from a reward's counts and the world's clock and store
 * nothing.
 */
import { perWorld, type World, type WorldUser } from '../../world';
import { type CustomReward, createSettings, MULTIPLIERS } from './catalogue';

/**
 * The tests for redemptions count on this number.
 */
const STARTING_BALANCE = 840;

/** One viewer's points in one channel. */
export interface Wallet {
  /**
   * In whole points; the control that sets it refuses fractions and negative numbers.
   */
  balance: number;
  /** The id of the bonus on offer. */
  claimId: string | null;
  /** Redemptions in this stream, by reward id. */
  redemptions: Map<string, number>;
}

/**
 * Wallets use the key 'viewer:channel' and bookings 'viewer:transaction', so two viewers may send
 * the same transaction id without clashing.
 */
const stateOf = perWorld(() => ({
  settings: new Map<string, ReturnType<typeof createSettings>>(),
  wallets: new Map<string, Wallet>(),
  booked: new Set<string>(),
}));

export function pointsSettingsOf(world: World, channel: WorldUser) {
  const { settings } = stateOf(world);
  const own = settings.get(channel.id) ?? createSettings(channel);
  settings.set(channel.id, own);
  return own;
}

export function walletOf(world: World, viewer: WorldUser, channel: WorldUser): Wallet {
  const { wallets } = stateOf(world);
  const key = `${viewer.id}:${channel.id}`;
  const wallet = wallets.get(key) ?? { balance: STARTING_BALANCE, claimId: null, redemptions: new Map() };
  wallets.set(key, wallet);
  return wallet;
}

/**
 * Any subscription gives the first multiplier, 0.2, as only the channel's id is looked up and no
 * tier.
 */
export const multipliersOf = (world: World, viewer: WorldUser, channel: WorldUser) =>
  world.subscriptions.get(viewer.id)?.has(channel.id) ? [MULTIPLIERS[0]] : [];

export const automaticRewardOf = (world: World, channel: WorldUser, type: string) =>
  pointsSettingsOf(world, channel).automaticRewards.find((reward) => reward.type === type);

/** Whether a viewer has paid under this transaction id. Ask first: a repeat must not meet the limits it used up. */
export const isBooked = (world: World, viewer: WorldUser, transactionId: string): boolean =>
  stateOf(world).booked.has(`${viewer.id}:${transactionId}`);

export const book = (world: World, viewer: WorldUser, transactionId: string): void =>
  void stateOf(world).booked.add(`${viewer.id}:${transactionId}`);

/**
 * At the exact moment of expiry the reward is available again. It uses the world's clock, so it
 * agrees with the time that recordRedemption wrote.
 */
export const isCoolingDown = (world: World, { cooldownSeconds, cooldownExpiresAt }: CustomReward): boolean =>
  cooldownSeconds > 0 && cooldownExpiresAt !== null && Date.parse(cooldownExpiresAt) > world.now();

/**
 * A maximum of 0 means no limit, so without the first test every unlimited reward would count as
 * used up at 0 >= 0.
 */
export const isUsedUp = (reward: CustomReward): boolean =>
  reward.maxPerStream > 0 && reward.redemptionsRedeemedCurrentStream >= reward.maxPerStream;

/**
 * Holds for the channel as a whole. A viewer's own limit is not part of it, so a reward in stock
 * can still be refused to someone.
 */
export const isInStock = (world: World, reward: CustomReward): boolean =>
  !reward.isSoldOut && !isUsedUp(reward) && !isCoolingDown(world, reward);

/** Restocks a channel's rewards for a new stream. */
export function resetRedemptions(world: World, channel: WorldUser): void {
  // Only the counts go back to 0. A running cooldown, the sold-out mark and the booked
  // transactions outlast the stream.
  for (const reward of pointsSettingsOf(world, channel).customRewards) {
    reward.redemptionsRedeemedCurrentStream = 0;
  }
  for (const [key, wallet] of stateOf(world).wallets) {
    // The colon in the suffix keeps ids apart: channel 12 must not match the key '5:112'.
    if (key.endsWith(`:${channel.id}`)) wallet.redemptions.clear();
  }
}
