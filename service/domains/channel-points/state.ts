import { perWorld, type World, type WorldUser } from '../../world';
import { createSettings, MULTIPLIERS } from './catalogue';

const STARTING_BALANCE = 840;

/** One viewer's points in one channel. */
export interface Wallet {
  balance: number;
  /** The id of the bonus on offer. */
  claimId: string | null;
}

const stateOf = perWorld(() => ({
  settings: new Map<string, ReturnType<typeof createSettings>>(),
  wallets: new Map<string, Wallet>(),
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
  const wallet = wallets.get(key) ?? { balance: STARTING_BALANCE, claimId: null };
  wallets.set(key, wallet);
  return wallet;
}

export const multipliersOf = (world: World, viewer: WorldUser, channel: WorldUser) =>
  world.subscriptions.get(viewer.id)?.has(channel.id) ? [MULTIPLIERS[0]] : [];
