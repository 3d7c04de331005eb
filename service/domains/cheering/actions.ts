/*
 * Moves Zibs between balances and cheers. The main path is sendCheer: it lets a repeated
 * transaction pass, checks the cheer and the room's rules, and only then charges the viewer and
 * passes the cheer on to badges, emotes, rankings, goals and chat. The balance sits on the user,
 * while totals, minimums and charged transactions sit in cheeringOf(world). Changes to a balance
 * or to the minimums are also published.
 */
import { randomUUID } from 'node:crypto';
import { channelCheerSettings, userZibsBalance } from '#app/pubsub/topics';
import { messageLine } from '../../chat/lines';
import { admitMessage } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import type { World, WorldUser } from '../../world';
import { upgradeChannelBadge } from '../chat-identity';
import { creditGoal } from '../creator-goals';
import { rankCheer } from '../leaderboards';
import { sayInSharedChat } from '../shared-chat';
import { contribute } from '../zelvane';
import { unlockZibsEmotes } from './emotes';
import { cheeringOf, type Minimums, minimumsOf, readCheermote, takesCheers, totalOf } from './state';

const MAX_MESSAGE_LENGTH = 500;

/** A cheer's error codes for the refusals of a chat room. */
const ROOM_REFUSALS: Record<string, string | undefined> = {
  MSG_BANNED: 'USER_BANNED',
  MSG_SLOWMODE: 'REQUEST_THROTTLED',
};

const balanceOf = (user: WorldUser): number => Number(user.zibsBalance ?? 0);

export function setZibs(service: ServiceContext, user: WorldUser, balance: number): void {
  user.zibsBalance = balance;
  service.publish(userZibsBalance(user.id), {
    type: 'balance_update',
    message_type: 'balance_update',
    data: { user_id: user.id, balance },
  });
}

/** Adds bonus Zibs, as a reward for buying subscriptions. */
export function grantZibs(service: ServiceContext, user: WorldUser, zibs: number): void {
  // Sets the balance itself because its message also carries the change and the reason; going
  // through setZibs would publish a second update.
  const balance = balanceOf(user) + zibs;
  user.zibsBalance = balance;
  service.publish(userZibsBalance(user.id), {
    type: 'balance_update',
    message_type: 'balance_update',
    data: { user_id: user.id, balance, change_in_balance: zibs, grant_context: 'SPENDER_REWARDS' },
  });
}

/** Takes Zibs from a user. Returns false if they have too few. */
export function spendZibs(service: ServiceContext, user: WorldUser, zibs: number): boolean {
  // A balance equal to the price is enough and ends at 0.
  if (balanceOf(user) < zibs) return false;
  setZibs(service, user, balanceOf(user) - zibs);
  return true;
}

/** Sets how many Zibs a user has cheered in a channel, and with that their chat badge there. */
export function setCheered(world: World, user: WorldUser, channel: WorldUser, total: number): void {
  cheeringOf(world).totals.set(`${user.id}:${channel.id}`, total);
  // findLast gives the highest badge earned only while world.badges lists the Zibs badges in
  // rising order. A total of 1050 earns version 1000 if the next one is higher; a total below them
  // all passes undefined on.
  const earned = world.badges.findLast(({ setID, version }) => setID === 'zibs' && Number(version) <= total);
  upgradeChannelBadge(user, channel, 'zibs', earned?.id);
}

export function setMinimums(service: ServiceContext, channel: WorldUser, minimums: Minimums): void {
  cheeringOf(service.world).minimums.set(channel.id, minimums);
  service.publish(channelCheerSettings(channel.id), {
    type: 'channel_settings_update',
    updates: { minimum_zibs: minimums.cheerMinimumZibs, minimum_zibs_emote: minimums.emoteMinimumZibs },
  });
}

interface Cheer {
  transactionId: string;
  user: WorldUser;
  channel: WorldUser;
  text: string;
  zibs: number;
}

/**
 * "Cheer100 hi orla50" in orla gives 100 and 50; other words vanish in flatMap.
 */
const amountsIn = ({ text, channel }: Cheer): number[] =>
  text.split(/\s+/).flatMap((word) => readCheermote(word, channel)?.zibsAmount ?? []);

function refusalOf({ world }: ServiceContext, cheer: Cheer): string | null {
  const { user, channel, text, zibs } = cheer;
  const amounts = amountsIn(cheer);
  const { cheerMinimumZibs, emoteMinimumZibs } = minimumsOf(world, channel);
  // The order of the checks decides which code a cheer with several faults gets.
  if (!takesCheers(channel) || user === channel) return 'CHANNEL_INELIGIBLE';
  // Spreading counts code points, so an emoji made of one code point counts once, not as two
  // UTF-16 units.
  if ([...text].length > MAX_MESSAGE_LENGTH) return 'MESSAGE_LENGTH_EXCEEDED';
  // The stated amount must equal the sum of the cheermotes. This also stops a text without any:
  // its sum is 0, and 0 is below 1. The later Math.min therefore has at least one amount to work
  // on.
  if (zibs < 1 || zibs !== amounts.reduce((sum, amount) => sum + amount, 0)) return 'INVALID_ZIBS_AMOUNT';
  if (zibs < cheerMinimumZibs) return 'AMOUNT_BELOW_MIN_ZIBS';
  // Each cheermote must reach this minimum by itself: with a minimum of 10, "Cheer100 Cheer5"
  // fails although it adds up to 105.
  if (Math.min(...amounts) < emoteMinimumZibs) return 'EMOTE_AMOUNT_BELOW_MIN_ZIBS';
  return balanceOf(user) < zibs ? 'INSUFFICIENT_BALANCE' : null;
}

/** Charges a cheer and says it in chat. Returns an error code, or null; a repeat succeeds without a second charge. */
export function sendCheer(service: ServiceContext, cheer: Cheer): string | null {
  const { world } = service;
  const { user, channel, text, zibs } = cheer;
  const { booked } = cheeringOf(world);
  // With the viewer's id in front, two viewers may use the same transaction id.
  const transaction = `${user.id}:${cheer.transactionId}`;
  // Comes before the checks because a repeat might fail them, for instance when the first charge
  // used up the balance.
  if (booked.has(transaction)) return null;
  const refusal = refusalOf(service, cheer);
  if (refusal) return refusal;
  const id = randomUUID();
  const verdict = admitMessage(service, { id, user, channel, text });
  if (verdict === 'withheld') return 'AUTO_MOD_PENDING';
  if (verdict) return ROOM_REFUSALS[verdict.dropReason] ?? 'USER_HAS_CONSEQUENCE';

  // Booked only once nothing can refuse the cheer any more, so a refused one can be sent again
  // with the same id.
  booked.add(transaction);
  // The total must rise before unlockZibsEmotes, which reads it and subtracts this cheer to find
  // the total before. The result of spendZibs needs no check, since refusalOf has compared the
  // balance.
  setCheered(world, user, channel, totalOf(world, user, channel) + zibs);
  spendZibs(service, user, zibs);
  unlockZibsEmotes(service, user, channel, zibs);
  rankCheer(service, user, channel, zibs);
  creditGoal(service, user, channel, 'NEW_ZIBS', zibs);
  sayInSharedChat(service, channel, messageLine(world, user, channel, text, { id, zibs }));
  contribute(service, user, channel, 'cheer', zibs);
  return null;
}
