import { useEffect } from 'react';
import { useTurn } from '#app/components';
import { isRefused } from '#app/platform';
import {
  corvaleFtueChatHeightMarkSeenSetting,
  corvaleFtueRotateMarkSeenSetting,
  corvaleFtueSwitchToClassicMarkSeenSetting,
  useNativeSetting,
} from '#app/settings';
import { type CorvaleFtueMark, useCorvaleChatBandMeasured, useCorvaleFtueMarkStore } from '../stores';
import { useIsMarkAnchored } from './mark-anchor';
import { nextCorvaleFtueMark } from './next-mark';
import { useSeenOnPresent } from './seen';

interface MarksInput {
  /** Whether the card has been seen and is closed. */
  cardSeen: boolean;
  layoutEligible: boolean;
  controlsRevealed: boolean;
  /** Whether the chat band is on screen. */
  showsChat: boolean;
}

/** Chooses the coach mark to show and publishes it in the store, where the marks' anchors read it. */
export function useCorvaleFtueMarks({ cardSeen, layoutEligible, controlsRevealed, showsChat }: MarksInput) {
  const settings = {
    chatHeight: useNativeSetting(corvaleFtueChatHeightMarkSeenSetting),
    switchToClassic: useNativeSetting(corvaleFtueSwitchToClassicMarkSeenSetting),
    rotate: useNativeSetting(corvaleFtueRotateMarkSeenSetting),
  };
  const isHydrated = Object.values(settings).every((setting) => setting.isHydrated);
  const showing = useCorvaleFtueMarkStore((state) => state.activeMark);
  const retired = useCorvaleFtueMarkStore((state) => state.retired);
  const isSeen = (mark: CorvaleFtueMark) => settings[mark].value || isRefused(retired, mark);

  // Without its anchor, as when chat has crashed, the mark couldn't be closed.
  const isChatAnchored = useIsMarkAnchored('chatHeight');
  const dueMark = nextCorvaleFtueMark({
    cardSeen: cardSeen && isHydrated,
    showing,
    layoutEligible,
    controlsRevealed,
    retired,
    chatHeightAnchored: useCorvaleChatBandMeasured() && showsChat && isChatAnchored,
    chatHeightSeen: isSeen('chatHeight'),
    switchToClassicAnchored: useIsMarkAnchored('switchToClassic'),
    switchToClassicSeen: isSeen('switchToClassic'),
    rotateAnchored: useIsMarkAnchored('rotate'),
    rotateSeen: isSeen('rotate'),
  });
  const mark = useTurn('hint', `corvale ${dueMark}`, dueMark !== null) ? dueMark : null;
  useEffect(() => useCorvaleFtueMarkStore.getState().setActiveMark(mark), [mark]);
  useSeenOnPresent(mark, mark && settings[mark]);

  // The rotate mark comes last, so it stands for the whole tour.
  return { mark, isTourOver: isHydrated && isSeen('rotate') };
}
