/*
 * Draws one pressable emote in the picker's grid. A press hands the emote to the shared settings.
 * A long press does the same and then reports where the tile sits in the window, so that a menu
 * can be anchored to it. A locked emote stays pressable, but is dimmed, gets a hint for the screen
 * reader and carries a small badge.
 */
import { memo, useEffect, useRef } from 'react';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import { emoteDisplayToken } from '#app/chat';
import { createThemeStyles, IconHeart, IconLock, IconZibs, type Rect, useTheme } from '#app/components';
import type { EmoteImageOptions } from '../images';
import type { SectionEmote } from '../model';
import { EmoteImage } from './emote-image';
import { TILE_SIZE } from './grid-layout';

/**
 * Centred in the 44-point tile, this leaves (44 - 36) / 2 = 4 points on each side.
 */
const IMAGE_SIZE = 36;
const LOCK_ICONS = { subscribe: IconLock, follow: IconHeart, zibs: IconZibs };

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    tile: {
      width: TILE_SIZE,
      height: TILE_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radii.medium,
    },
    pressed: { backgroundColor: colors.backgroundInteractableActive },
    lock: {
      position: 'absolute',
      end: 0,
      bottom: 0,
      padding: 3,
      borderRadius: radii.rounded,
      backgroundColor: colors.backgroundElevation2,
    },
  }),
);

/** What all tiles of a grid share. Keep its identity: a new one re-renders them all. */
export interface TileSettings {
  render: EmoteImageOptions;
  lockedHint: string;
  onPress(emote: SectionEmote): void;
  onLongPress(emote: SectionEmote): void;
  /** Called after a long press, with the tile's place in the window. */
  onAnchorMeasured(anchor: Rect): void;
}

interface EmoteTileProps {
  emote: SectionEmote;
  settings: TileSettings;
  /** Set on the tile that the screen reader is to move to. */
  onFocusTargetReady?(node: HostInstance | null): void;
}

export const EmoteTile = memo(function EmoteTile({ emote, settings, onFocusTargetReady }: EmoteTileProps) {
  const styles = stylesOf(useTheme());
  const ref = useRef<HostInstance>(null);
  // Hands out the node once it is mounted and null on unmount, so the receiver doesn't keep a
  // stale node. A callback with a new identity runs both steps: the old one gets null, then the
  // new one gets the node.
  useEffect(() => {
    onFocusTargetReady?.(ref.current);
    return () => onFocusTargetReady?.(null);
  }, [onFocusTargetReady]);
  // Worked out for unlocked emotes too, but drawn only on locked ones. A locked emote without an
  // unlockKind gets the subscribe lock.
  const LockIcon = LOCK_ICONS[emote.unlockKind ?? 'subscribe'];

  function onLongPress(): void {
    settings.onLongPress(emote);
    // The measurement arrives through a callback, so whoever handles onLongPress must cope with
    // having no anchor at first.
    ref.current?.measureInWindow((x, y, width, height) => settings.onAnchorMeasured({ x, y, width, height }));
  }
  return (
    <Pressable
      ref={ref}
      accessibilityRole="button"
      accessibilityLabel={emoteDisplayToken(emote.token)}
      accessibilityHint={emote.locked ? settings.lockedHint : undefined}
      onPress={() => settings.onPress(emote)}
      onLongPress={onLongPress}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
      testID={`emote-tile-${emote.id}`}
    >
      <EmoteImage id={emote.id} render={settings.render} size={IMAGE_SIZE} isDimmed={emote.locked} />
      {emote.locked && (
        <View style={styles.lock} aria-hidden testID={`emote-tile-lock-${emote.id}`}>
          <LockIcon size={12} fillColor="textBase" />
        </View>
      )}
    </Pressable>
  );
});
