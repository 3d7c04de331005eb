import { type ReactNode, useEffect, useState } from 'react';
import { Animated as BuiltIn, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { MessageBody } from '#app/chat-lines';
import type { FeaturedEvent } from '#app/community/events-bar';
import { type AnimationEngine, CoreText, Marquee } from '#app/components';
import { EMOTE_SIZE } from '#app/emotes';
import { recordCrashAnimation } from '#app/telemetry';
import { useBuiltInTween, useLibraryTween } from './motion';

const TRAVEL = 32;

const MARQUEE = {
  speedPtPerSec: 20,
  initialDelayMs: 2300,
  pauseMs: 2000,
  iterations: 2,
  pingPongMaxRatio: 1.5,
  loopGapRatio: 0.25,
};

export const pillTitle = ({ event, phase }: FeaturedEvent): string | undefined =>
  phase === 'announcing' ? event.announcementText : event.displayText;

interface PillTitleProps extends FeaturedEvent {
  engine: AnimationEngine;
  animate: boolean;
}

/** The pill's title. When the announcement ends, it rises out of the pill and the running title rises in. */
export function PillTitle({ event, phase, engine, animate }: PillTitleProps) {
  const [firstPhase] = useState(phase);
  const [hasSwapped, setSwapped] = useState(false);
  const swaps = animate && firstPhase !== phase;
  useEffect(() => {
    if (swaps) recordCrashAnimation('ebar_title');
  }, [swaps]);

  const Layer = engine === 'ui-thread' ? LibraryTitleLayer : BuiltInTitleLayer;
  return (
    <View style={styles.title} pointerEvents="none">
      {swaps && !hasSwapped && (
        <Layer key={firstPhase} from={0} to={-1} onEnd={() => setSwapped(true)}>
          <TitleText event={event} phase={firstPhase} />
        </Layer>
      )}
      <Layer key={phase} from={swaps ? 1 : 0} to={0}>
        <TitleText event={event} phase={phase} />
      </Layer>
    </View>
  );
}

function TitleText(featured: FeaturedEvent) {
  const { event, phase } = featured;
  const pin = phase === 'running' && event.type === 'pinned-chat' ? event.payload : null;
  return (
    <Marquee {...MARQUEE} style={styles.headroom}>
      <CoreText type="caption" color="overlay" bold numberOfLines={1}>
        {pin ? <MessageBody body={pin.body} emotes={pin.emotes} source={pin} /> : pillTitle(featured)}
      </CoreText>
    </Marquee>
  );
}

/** Positions count travels: 1 is below the pill, 0 in it, -1 above it. */
interface TitleLayerProps {
  from: number;
  to: number;
  onEnd?(): void;
  children: ReactNode;
}

function BuiltInTitleLayer({ from, to, onEnd, children }: TitleLayerProps) {
  const position = useBuiltInTween(to, { from, onEnd });
  const opacity = position.interpolate({ inputRange: [-1, 0, 1], outputRange: [0, 1, 0] });
  const translateY = BuiltIn.multiply(position, TRAVEL);
  return (
    <BuiltIn.View aria-hidden={to !== 0} style={[styles.layer, { opacity, transform: [{ translateY }] }]}>
      {children}
    </BuiltIn.View>
  );
}

function LibraryTitleLayer({ from, to, onEnd, children }: TitleLayerProps) {
  const position = useLibraryTween(to, { from, onEnd });
  const motion = useAnimatedStyle(() => ({
    opacity: 1 - Math.abs(position.get()),
    transform: [{ translateY: position.get() * TRAVEL }],
  }));
  return (
    <Animated.View aria-hidden={to !== 0} style={[styles.layer, motion]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1, alignSelf: 'stretch' },
  layer: { position: 'absolute', inset: 0, justifyContent: 'center' },
  // The marquee clips, and emotes are taller than the text.
  headroom: { paddingVertical: EMOTE_SIZE, marginVertical: -EMOTE_SIZE, flexShrink: 0 },
});
