import { useEffect } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import type { HighlightRendererProps } from '../../highlights';
import type { ZelvanePayload } from '../../kernel';
import { useZelvaneSharedContributions } from '../hooks';
import { isCommunityReached, rankedSharedContributions, zelvaneTypeName } from '../model';
import {
  athReachedCelebrationAccessibleName,
  celebrationMessages,
  endingMessage,
  levelUpCelebrationAccessibleName,
  mergingAccessibleName,
  otherChannelAthReachedAccessibleName,
  rewardsDistributingAccessibleName,
  useZelvaneCelebrationAnnouncement,
} from '../texts';
import {
  hasJustStarted,
  selectZelvanePanel,
  startingDwellMs,
  useZelvaneCelebration,
  useZelvaneLevelUp,
  useZelvaneLevelUpConfetti,
  useZelvaneStarting,
  type ZelvanePanelKind,
} from '../timing';

function celebrationText(
  intl: IntlShape,
  panel: ZelvanePanelKind,
  payload: ZelvanePayload,
  completedLevel: number,
) {
  switch (panel) {
    case 'level_up':
      return levelUpCelebrationAccessibleName(intl, completedLevel);
    case 'ath':
      return athReachedCelebrationAccessibleName(intl, payload.isShared === true);
    case 'other_channel_ath': {
      const [channel] = payload.expanded?.otherChannelRecords ?? [];
      return channel && otherChannelAthReachedAccessibleName(intl, channel.displayName);
    }
    case 'merging':
      return mergingAccessibleName(intl);
    case 'treasure':
    case 'community':
      return intl.formatMessage(celebrationMessages[panel]);
    case 'ending':
      return intl.formatMessage(endingMessage(payload), { trainName: zelvaneTypeName(intl, payload) });
    case 'rewards_distributing':
      return rewardsDistributingAccessibleName(intl);
    default:
      return undefined;
  }
}

/** Runs the card's timers, picks its panel and announces the celebrations. */
export function useCardPanel({ highlight, onIntroPlayed }: HighlightRendererProps<ZelvanePayload>) {
  const { payload } = highlight.event;
  const { zelvaneID, level, levelUpSeenAt } = payload;

  // The card remounts whenever it returns to the front of the stack, and must not start over then.
  const status =
    highlight.introPlayedKey !== zelvaneID && hasJustStarted(payload) ? 'started' : 'in_progress';
  const isStarting = useZelvaneStarting(status, zelvaneID, startingDwellMs(payload));
  useEffect(() => {
    if (isStarting) onIntroPlayed(zelvaneID);
  }, [isStarting, zelvaneID, onIntroPlayed]);

  const levelUp = useZelvaneLevelUp(
    level,
    zelvaneID,
    isCommunityReached(payload),
    payload.zelvaneType === 'MYTHIC',
    levelUpSeenAt,
  );
  const confetti = useZelvaneLevelUpConfetti(level, zelvaneID, levelUpSeenAt);
  const contributionsDue = useZelvaneSharedContributions({
    isShared: payload.isShared === true,
    hasContributions: rankedSharedContributions(payload).length > 0,
    levelUpEndsAtMs: levelUp.endsAtMs,
    trainID: zelvaneID,
  });
  const transient = useZelvaneCelebration(payload, { levelUpActive: levelUp.active, contributionsDue });
  const panel = selectZelvanePanel(payload, transient, levelUp.active, isStarting);
  const completedLevel = levelUp.completedLevel ?? level - 1;
  useZelvaneCelebrationAnnouncement(celebrationText(useIntl(), panel, payload, completedLevel));
  return { panel, completedLevel, confetti };
}
