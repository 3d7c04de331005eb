import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { TouchArea, zIndex } from '#app/components';
import { useIsAdPlaying } from '#app/player';
import { useAfterChat, useChannel, useTheatreSelector } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { CORVALE_TAKES_TOUCHES } from '../frame';
import { useCorvaleFtueControlsPinned, useCorvaleFtueMarkLifetime, useCorvaleFtueMarkStore } from '../stores';
import { useCorvaleFtueCard } from './card';
import { corvaleFtueLayoutEligible } from './next-mark';
import { useCorvaleFtueMarks } from './use-marks';

interface CorvaleFirstRunProps {
  /** Whether the stage's chrome is on screen, with no gate, error or small player in its place. */
  chromeActive: boolean;
  stageHeight: number;
  splitView: boolean;
}

/** Introduces the stage: first the card, then the coach marks, one at a time. Lies above the rest of the stage. */
export function CorvaleFirstRun({ chromeActive, stageHeight, splitView }: CorvaleFirstRunProps) {
  const controls = useLiveTheatre('controls');
  const { isLive } = useChannel();
  const adIsPlaying = useIsAdPlaying();
  useCorvaleFtueMarkLifetime();
  const videoSizeKnown = useTheatreSelector((state) => state.videoSize !== null);
  const layoutEligible = corvaleFtueLayoutEligible({
    chromeActive,
    stageHeight,
    adIsPlaying,
    videoSizeKnown,
    splitView,
  });

  const { card, pending } = useCorvaleFtueCard(isLive && layoutEligible);
  // Hints wait for whoever has just come to a stream, but highlights note that only with chat. An earlier mark would cover
  // the first picture, and keep the controls over it until a tap.
  const isAfterChat = useAfterChat();
  const { mark, isTourOver } = useCorvaleFtueMarks({
    cardSeen: !pending && isAfterChat,
    layoutEligible,
    controlsRevealed: controls.visible && chromeActive,
    showsChat: isLive && chromeActive,
  });

  // Split view introduces nothing, so other hints needn't wait for it.
  const isOnboarded = mark === null && (splitView || (!pending && isTourOver));
  useEffect(() => {
    useCorvaleFtueMarkStore.setState({ isOnboarded });
    // Split view skips the marks, but the next stage may be vertical and still show them.
    if (!isTourOver) return () => useCorvaleFtueMarkStore.setState({ isOnboarded: false });
  }, [isOnboarded, isTourOver]);

  const isPinned = useCorvaleFtueControlsPinned();
  const { keepWhile } = controls;
  useEffect(() => (isPinned ? keepWhile(() => true) : undefined), [isPinned, keepWhile]);

  return (
    <>
      {mark && <CorvaleCoachMarkScrim onPress={() => useCorvaleFtueMarkStore.getState().retire(mark)} />}
      {card}
    </>
  );
}

/**
 * Keeps the stage from reacting to touches while a mark shows; a tap closes the mark. The bubble is in the overlay
 * portal, above it.
 */
const CorvaleCoachMarkScrim = ({ onPress }: { onPress(): void }) => (
  <TouchArea aria-hidden onPress={onPress} style={styles.scrim} testID="corvale-ftue-mark-scrim" />
);

const styles = StyleSheet.create({
  scrim: { ...StyleSheet.absoluteFill, ...CORVALE_TAKES_TOUCHES, zIndex: zIndex.overlay },
});
