/*
 * Draws one entry of the shelf as a button, and the boxes that hold the row's place while it
 * loads. The avatar and its ring or badge share one animated view, so they shrink and travel
 * together, while the name lies outside it and only fades. The fade follows the shared progress
 * without a render: the name is invisible up to 0.75, at half opacity at 0.875 and full at 1.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Avatar, CoreInteractive, CoreText, IconPlus, Placeholder, useTheme } from '#app/components';
import { AVATAR_COLLAPSED_SCALE, RING_SIZE, type ShelfMorph, useShelfMorphTransform } from './morph';
import type { HaloState } from './queries';
import { StoryRing } from './story-ring';

/**
 * The part of an item that comes from data. useShelfEntries fills it, and the shelf spreads it
 * into StoryItem and adds the press handler and the motion values.
 */
export interface StoryItemLook {
  label: string;
  /**
   * Puts into words what the ring or badge shows only visually, such as a new story.
   */
  accessibilityLabel: string;
  login?: string | null;
  image?: string | null;
  /** The state of the avatar's ring. An item without a story invites the viewer to post one. */
  haloState: HaloState;
  testID: string;
}

/**
 * The morph's inputs keep the types of ShelfMorph, because they are passed on to its hook
 * together.
 */
interface StoryItemProps extends StoryItemLook, Pick<ShelfMorph, 'driftX' | 'translateY' | 'scrollX'> {
  shelfProgress: SharedValue<number>;
  onPress(): void;
}

/** One avatar of the shelf, with its ring and name. */
export function StoryItem({
  label,
  accessibilityLabel,
  login,
  image,
  haloState,
  testID,
  onPress,
  ...travel
}: StoryItemProps) {
  const { colors } = useTheme();
  // The rest object goes to the morph as a whole, so a new prop that isn't meant for it must be
  // destructured above.
  const { shelfProgress } = travel;
  const morph = useShelfMorphTransform({ ...travel, restAtProgress: 1, scale: AVATAR_COLLAPSED_SCALE });
  // A name stays in place, so it shows only once its avatar is nearly there.
  const fade = useAnimatedStyle(() => ({ opacity: Math.max(0, shelfProgress.get() * 4 - 3) }));
  return (
    <CoreInteractive
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      style={styles.item}
      testID={testID}
    >
      <Animated.View style={[styles.ring, morph]}>
        <Avatar size={64} alt="" src={image} userLogin={login} />
        {haloState === 'none' ? (
          <View
            style={[styles.badge, { backgroundColor: colors.fillBrand, borderColor: colors.backgroundBody }]}
          >
            <IconPlus size={16} fillColor="backgroundBody" />
          </View>
        ) : (
          <StoryRing unseen={haloState === 'unseen'} />
        )}
      </Animated.View>
      <Animated.View style={[styles.label, fade]}>
        <CoreText
          type="caption"
          color={haloState === 'seen' ? 'alt' : undefined}
          textAlign="center"
          numberOfLines={1}
        >
          {label}
        </CoreText>
      </Animated.View>
    </CoreInteractive>
  );
}

/**
 * Uses the column style and ring size of real items, so the avatars' height is already taken up
 * before the data arrives.
 */
export function StoriesShelfPlaceholder({ testID }: { testID: string }) {
  const { spacing } = useTheme();
  return (
    <View
      style={[styles.row, { gap: spacing.s0200, paddingHorizontal: spacing.s0100 }]}
      testID={`${testID}-loading`}
    >
      {[0, 1, 2].map((index) => (
        <View key={index} style={styles.item} testID={`${testID}-loading-item`}>
          <Placeholder width={RING_SIZE} height={RING_SIZE} borderRadius="rounded" />
          <Placeholder width={44} fontSize="small" />
        </View>
      ))}
    </View>
  );
}

/**
 * The label is as wide as the ring, so a long name is cut off instead of widening the item, on
 * which the shelf's computed impression positions depend. The badge's border of 3 on each side
 * leaves 20 of its 26 points for the icon of 16.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  item: { alignItems: 'center', gap: 8 },
  ring: { width: RING_SIZE, height: RING_SIZE, alignItems: 'center', justifyContent: 'center' },
  label: { width: RING_SIZE, marginBottom: 2 },
  badge: {
    position: 'absolute',
    end: -4,
    bottom: -4,
    width: 26,
    height: 26,
    borderRadius: 13,
    borderWidth: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
