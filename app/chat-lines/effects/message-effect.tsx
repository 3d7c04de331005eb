import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { createThemeStyles, useAnimationEngine, useTheme } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { useStorage } from '#app/storage';
import { Box, type BoxProps } from '../parts/elements';
import { useChatRowAnimates } from '../surroundings/row-settings';
import { CosmicAbyssBackdrop } from './cosmic-abyss';
import { EmotePartyBackdrop } from './emote-party';
import {
  AnimationType,
  chatMessageEffectsAnimated,
  MESSAGE_EFFECT_LAYOUT,
  type MessageEffectKind,
  RAINBOW_ECLIPSE_RING_WIDTH,
} from './kinds';
import { RainbowEclipseBackdrop } from './rainbow-eclipse';

const CARD_RADIUS = 6;
const FRAME_RADIUS = CARD_RADIUS + RAINBOW_ECLIPSE_RING_WIDTH;

const stylesOf = createThemeStyles(({ colors, spacing }) =>
  StyleSheet.create({
    row: { marginVertical: spacing.s0025 },
    card: {
      borderRadius: CARD_RADIUS,
      paddingVertical: spacing.s0025,
      backgroundColor: colors.backgroundBase,
    },
    // The ring is narrower than the space reserved for it; the rest stays blank.
    ring: {
      ...StyleSheet.absoluteFill,
      margin: MESSAGE_EFFECT_LAYOUT['rainbow-eclipse'].paddingTop - RAINBOW_ECLIPSE_RING_WIDTH,
    },
    // The background colour shows until the video plays, and in its place if it can't.
    space: { ...StyleSheet.absoluteFill, backgroundColor: '#1a0f3d' },
  }),
);

function EffectBackdrop({ kind }: { kind: MessageEffectKind }) {
  const styles = stylesOf(useTheme());
  const isSwitchedOn = useStorage(chatMessageEffectsAnimated).value;
  const isOnScreen = useChatRowAnimates();
  const reduceMotion = useReduceMotion();
  const engine = useAnimationEngine();
  const [hasVideo, setHasVideo] = useState(true);
  const paused = !isSwitchedOn || !isOnScreen || reduceMotion || engine === 'none';
  switch (kind) {
    case AnimationType.Simmer:
      return <EmotePartyBackdrop paused={paused} />;
    case AnimationType.RainbowEclipse:
      return (
        <View style={styles.ring}>
          <RainbowEclipseBackdrop paused={paused} borderRadius={FRAME_RADIUS} />
        </View>
      );
    case AnimationType.CosmicAbyss:
      return (
        <View style={styles.space}>
          {/* Even a paused video holds one of the phone's few decoders, which the stream may need. */}
          {hasVideo && isOnScreen && (
            <CosmicAbyssBackdrop paused={paused} onUnavailable={() => setHasVideo(false)} />
          )}
        </View>
      );
  }
}

interface MessageEffectProps extends Pick<BoxProps, 'children' | 'onLongPress'> {
  kind: MessageEffectKind;
}

/** Shows a message on a card in front of its effect. A long press on the effect counts as one on the message. */
export function MessageEffect({ kind, onLongPress, children }: MessageEffectProps) {
  const styles = stylesOf(useTheme());
  return (
    <Box
      style={[styles.row, MESSAGE_EFFECT_LAYOUT[kind]]}
      onLongPress={onLongPress}
      testID="chat-message-effect"
    >
      <EffectBackdrop kind={kind} />
      <View style={styles.card}>{children}</View>
    </Box>
  );
}
