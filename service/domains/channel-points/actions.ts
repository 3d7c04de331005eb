import { randomUUID } from 'node:crypto';
import { communityPointsBalance, communityPointsClaim } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import { EARNING } from './catalogue';
import { book, isBooked, multipliersOf, walletOf } from './state';

/** A viewer's account of points in a channel. */
export interface Account {
  viewer: WorldUser;
  channel: WorldUser;
}

function changeBalance(
  service: ServiceContext,
  { viewer, channel }: Account,
  type: string,
  by: number,
  data = {},
): number {
  const wallet = walletOf(service.world, viewer, channel);
  wallet.balance += by;
  const balance = { channel_id: channel.id, user_id: viewer.id, balance: wallet.balance };
  service.publish(communityPointsBalance(viewer.id), { type, data: { balance, ...data } });
  return wallet.balance;
}

export function setPoints(service: ServiceContext, account: Account, balance: number): number {
  const before = walletOf(service.world, account.viewer, account.channel).balance;
  return changeBalance(service, account, 'points-balance', balance - before);
}

/** Adds points and returns the new balance. The app announces every reason but "REFUND". */
export const earnPoints = (
  service: ServiceContext,
  account: Account,
  points: number,
  reason: string,
): number =>
  changeBalance(service, account, 'points-earned', points, {
    point_gain: { channel_id: account.channel.id, total_points: points, reason_code: reason },
  });

/** Takes points and returns the new balance, or null if the viewer has too few. */
export function spendPoints(service: ServiceContext, account: Account, cost: number): number | null {
  if (walletOf(service.world, account.viewer, account.channel).balance < cost) return null;
  return changeBalance(service, account, 'points-spent', -cost);
}

/** Takes points under a transaction id, unless that id has been booked. */
export function spendOnce(
  service: ServiceContext,
  account: Account,
  transactionId: string,
  cost: number,
): 'duplicate' | 'short' | 'spent' {
  if (isBooked(service.world, account.viewer, transactionId)) return 'duplicate';
  if (spendPoints(service, account, cost) === null) return 'short';
  book(service.world, account.viewer, transactionId);
  return 'spent';
}

function publishClaim(service: ServiceContext, { viewer, channel }: Account, type: string, id: string): void {
  service.publish(communityPointsClaim(viewer.id), { type, data: { claim: { id, channel_id: channel.id } } });
}

/** Offers a bonus, in place of any earlier one. */
export function offerBonus(service: ServiceContext, account: Account): void {
  const id = randomUUID();
  walletOf(service.world, account.viewer, account.channel).claimId = id;
  publishClaim(service, account, 'claim-available', id);
}

/** Pays the bonus on offer, once. Returns the mutation's payload. */
export function claimBonus(service: ServiceContext, account: Account, id: string) {
  const wallet = walletOf(service.world, account.viewer, account.channel);
  if (wallet.claimId !== id) return { error: { code: 'NOT_FOUND' } };
  wallet.claimId = null;
  const multipliers = multipliersOf(service.world, account.viewer, account.channel);
  const pointsEarnedBaseline = EARNING.claimPoints;
  const pointsEarnedTotal = Math.round(
    pointsEarnedBaseline * multipliers.reduce((sum, { factor }) => sum + factor, 1),
  );
  publishClaim(service, account, 'claim-claimed', id);
  return {
    claim: { id, multipliers, pointsEarnedBaseline, pointsEarnedTotal },
    currentPoints: earnPoints(service, account, pointsEarnedTotal, 'CLAIM'),
  };
}
