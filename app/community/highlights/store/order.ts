import type { ZelvanePayload } from '../../kernel';
import { isCanceledStatus, type PredictionPayload } from '../../predictions';
import { type HighlightItem, CommunityHighlightEventType as Type } from './types';

/**
 * The places of the highlights, from the front. A newcomer comes behind what holds the front: a raid, and then an open
 * poll or prediction. Among the rest, the newest is first.
 */
const PLACES = ['raid', 'question', 'news'] as const;
type Place = (typeof PLACES)[number];

function placeOf({ event: { type, stage, payload }, declined }: HighlightItem): Place {
  if (type === Type.Raid) return declined ? 'news' : 'raid';
  const isQuestion =
    (type === Type.ChannelPoll && stage !== 'ended') ||
    // A cancelled one makes way: often the streamer has mistyped it, and asks anew.
    (type === Type.CommunityPrediction &&
      stage !== 'result' &&
      !isCanceledStatus((payload as PredictionPayload).status));
  return isQuestion ? 'question' : 'news';
}

/** Whether a train is running. One that only approaches, or that has ended, is not. */
export function isRunningTrain({ event }: HighlightItem): boolean {
  if (event.type !== Type.Zelvane) return false;
  const train = event.payload as ZelvanePayload | undefined;
  return train?.zelvaneStatus !== 'approaching' && !train?.postEndPhase;
}

/** A raid takes along all viewers who haven't left it. So it stays in view, also while the viewer types. */
export const isRaid = ({ event }: HighlightItem): boolean => event.type === Type.Raid;

/** Whether the viewer must choose before it is too late: in a raid, a poll or a prediction. Hints and offers wait for it. */
export const awaitsChoice = (item: HighlightItem): boolean => placeOf(item) !== 'news';

/** Whether it will soon be too late for it. While another card is in front, it keeps a line of its own. */
export const runsOut = (item: HighlightItem): boolean =>
  isRaid(item) || awaitsChoice(item) || item.event.type === Type.Trovik || isRunningTrain(item);

/** Whether an expanded card keeps the front from a newcomer: the viewer may be choosing in it. A raid doesn't wait. */
export const staysOpen = (opened: HighlightItem, newcomer: HighlightItem): boolean =>
  !isRaid(newcomer) && (awaitsChoice(opened) || !runsOut(newcomer));

const rankOf = (item: HighlightItem) => PLACES.indexOf(placeOf(item));

/** Puts an item into its place among the others, which are in order. */
export function withPlaced(others: readonly HighlightItem[], item: HighlightItem): HighlightItem[] {
  const isNews = placeOf(item) === 'news';
  const next = others.findIndex(
    (other) => rankOf(other) > rankOf(item) || (isNews && placeOf(other) === 'news'),
  );
  const at = next < 0 ? others.length : next;
  return [...others.slice(0, at), item, ...others.slice(at)];
}

/** Whether two states of one item have different places. */
export const hasMoved = (before: HighlightItem, after: HighlightItem): boolean =>
  placeOf(before) !== placeOf(after);
