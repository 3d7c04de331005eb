import { earliestExpiry } from '../../kernel';
import { awaitsChoice, isRaid, isRunningTrain } from './order';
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

export const selectAwaitsChoice = ({ highlights }: Pick<HighlightStackState, 'highlights'>): boolean =>
  highlights.some((item) => isInCarousel(item) && awaitsChoice(item));

export const selectHasRaid = ({ highlights }: Pick<HighlightStackState, 'highlights'>): boolean =>
  highlights.some(isRaid);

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
 * is in front for as long as it is expanded. What came meanwhile is then the current one.
 */
export function selectCarousel({ highlights, currentIndex }: Position): HighlightCarousel {
  const expanded = highlights.findIndex((item) => item.expanded && isInCarousel(item));
  const front = expanded < 0 ? currentIndex : expanded;
  const visibleBefore = highlights.filter((item, at) => at < front && isInCarousel(item));
  return selectHighlightCarousel(highlights, visibleBefore.length);
}

export const selectIsFrontHighlightExpanded = (state: Position): boolean =>
  selectCarousel(state).front?.expanded === true;

export const selectEarliestExpiry = ({ highlights }: HighlightStackState): number | null =>
  earliestExpiry(highlights);

export const selectIsZelvaneInProgress = ({ highlights }: HighlightStackState): boolean =>
  highlights.some(isRunningTrain);
