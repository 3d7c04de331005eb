import type { Attention } from '#app/components';
import { earliestExpiry, type ZelvanePayload } from '../../kernel';
import { CommunityHighlightEventType, type HighlightItem, type HighlightStackState } from './types';

type Position = Pick<HighlightStackState, 'highlights' | 'currentIndex'>;

export interface HighlightCarousel {
  highlights: readonly HighlightItem[];
  index: number;
  front: HighlightItem | undefined;
}

export const isInCarousel = ({ hidden, sticky }: HighlightItem): boolean => !hidden && !sticky;

/** Whether a highlight has its moment: a raid, a poll or a prediction, with its result. */
const isTimely = ({ event: { type } }: HighlightItem): boolean =>
  type === CommunityHighlightEventType.Raid ||
  type === CommunityHighlightEventType.ChannelPoll ||
  type === CommunityHighlightEventType.CommunityPrediction;

/** What a highlight asks of the viewer: to act before it is too late, or only to look. */
export const attentionOf = (item: HighlightItem): Attention =>
  isTimely(item) && item.event.stage !== 'ended' && item.event.stage !== 'result' ? 'runsOut' : 'notice';

export const selectHasRunningOut = ({ highlights }: Pick<HighlightStackState, 'highlights'>): boolean =>
  highlights.some((item) => isInCarousel(item) && attentionOf(item) === 'runsOut');

const isRaid = ({ event }: HighlightItem): boolean => event.type === CommunityHighlightEventType.Raid;

/** Whether a raid is announced, also to somebody who has left it. Keep it in view: it takes along all who haven't. */
export const selectHasRaid = ({ highlights }: Pick<HighlightStackState, 'highlights'>): boolean =>
  highlights.some(isRaid);

/** The state during a raid, with the raid as the current highlight. */
export const withRaidCurrent = <State extends Position>(state: State): State => ({
  ...state,
  currentIndex: state.highlights.findIndex(isRaid),
});

/** Whether no highlight has its moment, and no request may still bring one. */
export const selectIsCalm = ({ highlights, awaitedAnswers }: HighlightStackState): boolean =>
  awaitedAnswers === 0 && !highlights.some((item) => isInCarousel(item) && isTimely(item));

/** The visible items, and the one at `index` among them. Builds a new list on every call. */
export function selectHighlightCarousel(all: readonly HighlightItem[], index: number): HighlightCarousel {
  const highlights = all.filter(isInCarousel);
  const clamped = Math.max(0, Math.min(index, highlights.length - 1));
  return { highlights, index: clamped, front: highlights[clamped] };
}

/**
 * The carousel at the state's `currentIndex`, which also counts the items that the carousel leaves out. An expanded card
 * keeps its place in front: the viewer may be choosing in it, so the current one waits until it collapses. A raid doesn't
 * wait, because it takes along all who haven't declined.
 */
export function selectCarousel({ highlights, currentIndex }: Position): HighlightCarousel {
  const expanded = highlights.findIndex((item) => item.expanded && isInCarousel(item));
  const current = highlights[currentIndex];
  const front = expanded < 0 || (current && isRaid(current)) ? currentIndex : expanded;
  const visibleBefore = highlights.filter((item, at) => at < front && isInCarousel(item));
  return selectHighlightCarousel(highlights, visibleBefore.length);
}

export const selectIsFrontHighlightExpanded = (state: Position): boolean =>
  selectCarousel(state).front?.expanded === true;

export const selectEarliestExpiry = ({ highlights }: HighlightStackState): number | null =>
  earliestExpiry(highlights);

/** Whether a train is running. One that only approaches, or that has ended, is not. */
export const selectIsZelvaneInProgress = ({ highlights }: HighlightStackState): boolean =>
  highlights.some(({ event }) => {
    if (event.type !== CommunityHighlightEventType.Zelvane) return false;
    const train = event.payload as ZelvanePayload | undefined;
    return train?.zelvaneStatus !== 'approaching' && !train?.postEndPhase;
  });
