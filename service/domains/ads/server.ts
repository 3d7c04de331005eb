/*
 * Hands out ad slots and answers the app's requests to fill them. A request is recorded, checked,
 * given an answer, held back for that answer's delay and then sent. The state is kept per world:
 * the controls set the switches and the queue, while reserving slots and answering requests move
 * the counters on.
 */
import type { ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { isRecord, parseJson } from '#app/platform';
import { send, sendJson } from '../../http';
import type { Page } from '../../part';
import { addRecord } from '../../records';
import { perWorld, type World } from '../../world';
import { isTestRequest } from '../display-ads';
import { type AdRequest, DISPLAY_KINDS, displayAnswer } from './display';
import { VAST_KINDS, vastAnswer } from './vast';

export const ANSWER_KINDS = [...DISPLAY_KINDS, ...VAST_KINDS, 'no-fill', 'error', 'junk'] as const;

export type AnswerKind = (typeof ANSWER_KINDS)[number];

/** What the slots get in turn when no control has chosen. */
const ROTATION: Record<'first' | 'later', readonly AnswerKind[]> = {
  first: ['html', 'picture', 'app'],
  later: ['video', 'picture', 'video-json', 'app'],
};

export const adServerOf = perWorld((world: World) => ({
  isOn: world.isLively,
  isBesideShelves: false,
  next: [] as { kind: AnswerKind; delayMs: number }[],
  turns: { first: 0, later: 0 },
  slotCount: 0,
  inFlight: 0,
}));

/** A place for an ad in a feed's page; none while ads are off. No two share an id or an ad session. */
export function reserveAdSlot(world: World, type: 'FIRST_FEED' | 'MID_FEED') {
  const server = adServerOf(world);
  if (!server.isOn) return null;
  // Counting before use makes the first slot "ad-1" with "ad-session-1". The count goes up only
  // while ads are on and isn't set back when they are turned off, which keeps the ids unique
  // within a world.
  const number = ++server.slotCount;
  return { __typename: 'FeedAd', id: `ad-${number}`, adSessionID: `ad-session-${number}`, type };
}

export const hasAdsBesideShelves = (world: World): boolean => adServerOf(world).isBesideShelves;

/**
 * The order of the checks is their priority. A queued answer wins even while ads are off, and one
 * request uses it up. A test request comes next and gets an ad where others would get "no-fill".
 * The rotation is left for last, so the requests before it don't cost a turn.
 */
function chooseAnswer(world: World, query: URLSearchParams) {
  const server = adServerOf(world);
  const chosen = server.next.shift();
  if (chosen) return chosen;
  if (isTestRequest(query)) return { kind: 'html' as const, delayMs: 0 };
  if (!server.isOn || world.users.get(query.get('uid') ?? '')?.hasNimbo)
    return { kind: 'no-fill' as const, delayMs: 0 };
  // Query parameters are text, so this looks for the word "null". A request without "afmt" counts
  // as "first".
  const place = query.get('afmt') === 'null' ? 'later' : 'first';
  // Each place has its own turn, read before it goes up: turns 0, 1, 2 and 3 of "first" give html,
  // picture, app and html again. The remainder always lies inside the list, so the fallback only
  // satisfies the types.
  return { kind: ROTATION[place][server.turns[place]++ % ROTATION[place].length] ?? 'html', delayMs: 0 };
}

const isOneOf = <T extends string>(kinds: readonly T[], kind: string): kind is T => kinds.includes(kind as T);

function respond(response: ServerResponse, kind: AnswerKind, request: AdRequest): boolean {
  if (isOneOf(DISPLAY_KINDS, kind)) return sendJson(response, displayAnswer(kind, request));
  if (kind === 'no-fill') return send(response, 204, 'text/plain', '');
  if (kind === 'error') return send(response, 500, 'text/plain', 'Out of order');
  // The status and the content type promise JSON, but the body doesn't parse as such.
  if (kind === 'junk') return send(response, 200, 'application/json', '<h1>Back soon');
  // The checks above have narrowed the kind to a VAST one. A new answer kind without a branch of
  // its own therefore fails to compile here.
  const { contentType, body } = vastAnswer(kind, request);
  return send(response, 200, contentType, body);
}

const hasCategory = (item: unknown) => isRecord(item) && Boolean(item.catid);
/**
 * A neighbour without a list of sub-items passes, as does one whose list is empty. Otherwise one
 * sub-item without a "catid" makes the whole request invalid.
 */
const isValidNeighbour = (item: unknown) =>
  isRecord(item) && (!Array.isArray(item.sub_items) || item.sub_items.every(hasCategory));

/** Serves the feed's slots and the headliner. */
export const serveFeedAd: Page = async ({ response, url }, { world, origin }) => {
  const { searchParams: query, pathname } = url;
  const server = adServerOf(world);
  // A missing list counts as an empty one, which is valid. The request is recorded before the
  // check, so refused requests show up in the records too.
  const aitems = parseJson(query.get('aitems') ?? '[]');
  addRecord(world, 'ad', `request ${pathname}`, {
    ...Object.fromEntries(query),
    aitems,
    inFlight: server.inFlight + 1,
  });
  if (!Array.isArray(aitems) || !aitems.every(isValidNeighbour))
    return sendJson(response, { error: '"aitems" must be a list whose sub-items have a "catid"' }, 400);

  // This comes after the check, so a refused request uses up neither a queued answer nor a turn.
  // The choice is also made before the wait: turning ads off meanwhile doesn't change it.
  const { kind, delayMs } = chooseAnswer(world, query);
  server.inFlight++;
  // Without a reference, the timer doesn't keep the process running just for a late ad.
  await wait(delayMs, undefined, { ref: false });
  server.inFlight--;
  // "bcrids" joins the ids with "|": "lumo-display|fernway-video" blocks one advertiser's display
  // ad and another's video ad.
  return respond(response, kind, {
    origin: origin(),
    adSessionId: query.get('sid') ?? '',
    blocked: query.get('bcrids')?.split('|') ?? [],
    isTest: isTestRequest(query),
  });
};
