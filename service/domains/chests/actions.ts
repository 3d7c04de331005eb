/*
 * Keeps each viewer's chests, owned emotes and duplicates, and runs the opening of chests. An
 * opening takes the chests and draws at once, but a timer publishes the result and grants the
 * emotes and bonus chests a little later. It also leaves a share under a token, which shareResults
 * can turn into one chat line. Progress belongs to the viewer within a world, not to a channel.
 */
import { randomUUID } from 'node:crypto';
import { userChestGrants, userEmoteChestEvents } from '#app/pubsub/topics';
import { eventLine } from '../../chat/lines';
import type { ServiceContext } from '../../part';
import { grantEmote, perWorld, type World, type WorldUser } from '../../world';
import { grantEmotes } from '../emotes';
import { POOL, type PoolEmote } from './season';

export const CHEST_TYPES = ['PAID', 'FREE', 'FTUE'] as const;
export type ChestType = (typeof CHEST_TYPES)[number];

const RESULTS_DELAY_MS = 600;
const SHARE_LIFETIME_MS = 60 * 60_000;
const DUPES_PER_BONUS = 5;
const SEEDED_TOKENS = ['WicklingMoss', 'WicklingDusk', 'BurrowbyMoss', 'TuftleFrost'];

interface Progress {
  chests: Record<ChestType, number>;
  owned: Set<string>;
  duplicates: number;
  shares: Map<string, { emotes: PoolEmote[]; expiresAt: number; isSpent: boolean }>;
}

const progressByViewer = perWorld(() => new Map<string, Progress>());
/**
 * Holds timers that have yet to fire, so that other code can reach them, for instance to clear
 * them.
 */
export const timersOf = perWorld(() => new Set<NodeJS.Timeout>());

/** A viewer's chests and emotes. They are the same in every channel that takes part. */
export function progressOf(world: World, viewer: WorldUser): Progress {
  const all = progressByViewer(world);
  const progress = all.get(viewer.id) ?? {
    chests: { PAID: 0, FREE: 0, FTUE: 0 },
    owned: new Set(),
    duplicates: 0,
    shares: new Map(),
  };
  // Stores new progress at once, because callers change the returned object directly and expect
  // the change to last.
  all.set(viewer.id, progress);
  return progress;
}

/** Starts a viewer part of the way through the season, two duplicates short of a bonus chest. */
export function seedProgress(world: World, viewer: WorldUser): void {
  const progress = progressOf(world, viewer);
  for (const { id } of POOL.filter(({ token }) => SEEDED_TOKENS.includes(token))) {
    // Recorded in both places: owned steers the draws, while grantEmote gives the viewer the emote
    // itself.
    progress.owned.add(id);
    grantEmote(world, viewer, id);
  }
  progress.duplicates = DUPES_PER_BONUS - 2;
}

export const takesPart = (channel: WorldUser | null | undefined): channel is WorldUser =>
  Boolean(channel) && channel?.login !== 'plain_jane';

export function grantChests(
  service: ServiceContext,
  viewer: WorldUser,
  type: ChestType,
  count: number,
): void {
  const { chests } = progressOf(service.world, viewer);
  // FTUE chests don't add up: however many are granted, the viewer holds one.
  chests[type] = type === 'FTUE' ? 1 : chests[type] + count;
  service.publish(userChestGrants(viewer.id), {
    type: 'chest-granted',
    data: { chest_type: type, chests_granted: count },
  });
}

/** A free chest can hold a duplicate. The others hold a new emote while one is left. */
function draw(world: World, type: ChestType, owned: ReadonlySet<string>): PoolEmote {
  // An emote appears as often as its weight, so one of weight 3 is three times as likely as one of
  // weight 1.
  const all = POOL.flatMap((emote) => Array<PoolEmote>(emote.weight).fill(emote));
  const missing = all.filter(({ id }) => !owned.has(id));
  // Once nothing is missing, the other chest types draw from the whole pool as well and give
  // duplicates.
  const lots = type !== 'FREE' && missing.length > 0 ? missing : all;
  return lots[Math.floor(world.random() * lots.length)] as PoolEmote;
}

/** Spends chests at once, and pushes their contents a moment later. Returns false if the viewer lacks them. */
export function openChests(service: ServiceContext, viewer: WorldUser, wanted: Progress['chests']): boolean {
  const { world } = service;
  const progress = progressOf(world, viewer);
  const { chests, owned } = progress;
  // All counts are checked before any chest is taken, so a request for too many of one type, or a
  // negative number, spends nothing.
  if (CHEST_TYPES.some((type) => wanted[type] < 0 || wanted[type] > chests[type])) return false;
  // Two PAID and one FREE become PAID, PAID, FREE, so each chest gets a draw of its own.
  const opened = CHEST_TYPES.flatMap((type) => Array<ChestType>(wanted[type]).fill(type));
  if (opened.length === 0) return false;

  const emotes: PoolEmote[] = [];
  for (const type of opened) {
    chests[type] -= 1;
    const emote = draw(world, type, owned);
    if (!owned.has(emote.id)) emotes.push(emote);
    // Updated within the loop so that the next draw knows of this emote. Two FREE chests that draw
    // the same new emote count as one new and one duplicate.
    owned.add(emote.id);
  }
  const duplicates = opened.length - emotes.length;
  // Must come before the new duplicates are added. The remainder counts those not yet turned into
  // a bonus: a seeded viewer has 3, so 2 more make 5 and earn one chest, and 7 more make 10 and
  // earn two.
  const bonusChests = Math.floor(((progress.duplicates % DUPES_PER_BONUS) + duplicates) / DUPES_PER_BONUS);
  progress.duplicates += duplicates;

  const token = randomUUID();
  // Saved before the result is pushed, so the token already works when the viewer receives it.
  progress.shares.set(token, { emotes, expiresAt: world.now() + SHARE_LIFETIME_MS, isSpent: false });
  const open = {
    results: emotes.map(({ id, token, chestTier }) => ({
      emote_id: id,
      token,
      tier: `CHEST_TIER_${chestTier}`,
    })),
    duplicates_opened: duplicates,
    crafting_progress: progress.duplicates,
    dupes_per_bonus: DUPES_PER_BONUS,
    token_id: token,
  };
  const timer = setTimeout(() => {
    timersOf(world).delete(timer);
    service.publish(userEmoteChestEvents(viewer.id), { type: 'OPEN', open });
    // grantEmotes is given the world's own emotes, so the drawn pool entries are matched to them
    // by id.
    const won = world.emotes.filter(({ id }) => emotes.some((emote) => emote.id === id));
    grantEmotes(service, viewer, won);
    if (bonusChests > 0) grantChests(service, viewer, 'PAID', bonusChests);
  }, RESULTS_DELAY_MS);
  timersOf(world).add(timer);
  return true;
}

/** Says an opening's emotes in chat, once per token. Returns the refusal's code, if any. */
export function shareResults(service: ServiceContext, viewer: WorldUser, channel: WorldUser, token: string) {
  const { world } = service;
  const share = progressOf(world, viewer).shares.get(token);
  // An unknown token and an expired one get the same code. The share is already expired at the
  // very moment its hour ends.
  if (!share || share.expiresAt <= world.now()) return 'SHARE_NOT_FOUND';
  if (share.isSpent) return 'INVALID_REQUEST';
  share.isSpent = true;
  // flatMap removes one level only, which leaves key and value pairs for Object.fromEntries: the
  // first emote gives emote-id-0, emote-token-0 and emote-rarity-0.
  const params = share.emotes.flatMap(({ id, token, tier }, index) => [
    [`emote-id-${index}`, id],
    [`emote-token-${index}`, token],
    [`emote-rarity-${index}`, tier],
  ]);
  const line = eventLine(world, viewer, channel, 'emotelevelingchestshare', Object.fromEntries(params));
  service.sayInChat(channel.login, line);
  return undefined;
}
