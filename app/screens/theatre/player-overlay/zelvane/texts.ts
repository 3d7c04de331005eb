/*
 * Words an overlay record as two lines of text. The headline depends on the phase alone for its
 * form, while the status reports an approach, the level of an ending train, or level and
 * percentage. Neither function keeps state, so the same record and locale give the same words.
 */
import type { IntlShape } from 'react-intl';
import { zelvaneTypeName } from '#app/community/zelvane/model';
import {
  athReachedCelebrationAccessibleName,
  celebrationMessages,
  levelUpCelebrationAccessibleName,
  zelvaneStatusText,
} from '#app/community/zelvane/texts';
import { defineMessages } from '#app/components';
import type { ZelvaneOverlayState } from './overlay-state';

export const messages = defineMessages({
  started: { id: 'PlayerZelvane.started', defaultMessage: '{trainName} started!' },
  progress: { id: 'PlayerZelvane.progress', defaultMessage: 'Level {level} · {percent}%' },
  minutes: { id: 'PlayerZelvane.minutes', defaultMessage: '{minutes} min' },
  shrink: { id: 'PlayerZelvane.shrink', defaultMessage: 'Minimize {trainName}' },
});

/** The banner's first line: the train's name, or what has just happened. */
export function headlineOf(intl: IntlShape, overlay: ZelvaneOverlayState): string {
  const trainName = zelvaneTypeName(intl, overlay);
  switch (overlay.state) {
    case 'starting':
      return intl.formatMessage(messages.started, { trainName });
    case 'level_up':
      // A record at level 3 passes 2 here, one below the level that the status line shows.
      return levelUpCelebrationAccessibleName(intl, overlay.level - 1);
    case 'ath_reached':
      return athReachedCelebrationAccessibleName(intl, overlay.isShared === true);
    case 'treasure_reached':
      return intl.formatMessage(celebrationMessages.treasure);
    case 'community_reached':
      return intl.formatMessage(celebrationMessages.community);
    case 'ending':
      return intl.formatMessage(celebrationMessages.ended, { trainName });
    // Covers 'approaching' and 'in_progress', which have no event to announce.
    default:
      return trainName;
  }
}

/** The banner's second line, and the pill's only one. */
export function statusOf(intl: IntlShape, { state, level, progress }: ZelvaneOverlayState): string {
  // Must come before the percentage: an approaching record still has level 1 and progress 0 from
  // INACTIVE and would read as "Level 1 · 0%".
  if (state === 'approaching') return zelvaneStatusText(intl, { approaching: true });
  if (state === 'ending') return zelvaneStatusText(intl, { level });
  // Rounded first: 0.29 * 100 is just below 29.
  const percent = Math.min(100, Math.floor(Math.round(progress * 10_000) / 100));
  // A progress of 0.999 shows 99, and 1.3 is capped at 100.
  return intl.formatMessage(messages.progress, { level, percent });
}
