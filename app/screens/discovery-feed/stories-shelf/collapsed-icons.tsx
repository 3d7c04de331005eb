/*
 * Draws the stories shelf in its collapsed form, as a short row of overlapping discs that acts as
 * one button. Once at least one creator has a picture, each slot is an animated view that
 * `shelfProgress` carries between the stack and an avatar's place in the open shelf. Until then
 * the slots are still. The number of slots is fixed, so the stack keeps its width while pictures
 * arrive.
 */
import { useIntl } from 'react-intl';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import { CoreImage, CoreInteractive, defineMessages, IconNavFollowing, useTheme } from '#app/components';
import {
  AVATAR_STACK_STEP,
  COLLAPSED_ICON_COUNT,
  COLLAPSED_ICONS_EXPANDED_SCALE,
  itemDriftX,
  type ShelfMorph,
  useShelfMorphTransform,
} from './morph';
import type { StoryPreview } from './queries';

const messages = defineMessages({ expand: { id: 'Mptno6', defaultMessage: 'Expand stories' } });

const SLOTS = Array.from({ length: COLLAPSED_ICON_COUNT }, (_, index) => index);
const HIT_SLOP = { top: 12, bottom: 12, left: 8, right: 8 };

interface CollapsedIconProps extends Pick<ShelfMorph, 'shelfProgress' | 'driftX' | 'translateY'> {
  style: StyleProp<ViewStyle>;
  image?: string;
}

/**
 * A component of its own because the morph is a hook, and the parent's loop draws animated slots
 * only in some renders. At progress 0 the disc rests untransformed in the stack. At 1 it has its
 * full offset and a scale of 2.8, and halfway the scale is 1 + 0.5 * 1.8 = 1.9.
 */
function CollapsedIcon({ style, image, ...travel }: CollapsedIconProps) {
  const morph = useShelfMorphTransform({
    ...travel,
    restAtProgress: 0,
    scale: COLLAPSED_ICONS_EXPANDED_SCALE,
  });
  return (
    <Animated.View style={[style, morph]}>
      <View style={styles.disc}>{image && <CoreImage src={image} alt="" style={styles.image} />}</View>
    </Animated.View>
  );
}

/** The stack of avatars that stands for the collapsed shelf, and unfolds into it. */
export function CollapsedStoriesIcons({
  stories,
  isLoading,
  onExpand,
  shelfProgress,
  morphDriftX,
  morphTranslateY,
  myStoryOffset,
}: {
  stories: readonly StoryPreview[];
  isLoading: boolean;
  onExpand(): void;
  shelfProgress: SharedValue<number>;
  morphDriftX: number;
  morphTranslateY: number;
  /** 1 when the viewer's own item heads the shelf. */
  myStoryOffset: number;
}) {
  const { formatMessage } = useIntl();
  const { backgroundElevation1 } = useTheme().colors;
  // Stories without a picture drop out, so an index here isn't an index into `stories`: pictures
  // from the first and third story fill slots 0 and 1. Slots beyond the last picture stay plain
  // discs.
  const images = stories.flatMap(({ story }) => story?.creator?.profileImageURL || []);
  return (
    <CoreInteractive
      onPress={onExpand}
      hitSlop={HIT_SLOP}
      accessibilityRole="button"
      accessibilityLabel={formatMessage(messages.expand)}
      style={styles.row}
      testID="collapsed-stories-tap"
    >
      {SLOTS.map((index) => {
        // The slot is 4 wider than its disc, which leaves a rim of 2 in the background colour
        // between neighbours. The falling `zIndex` keeps the first disc on top; otherwise later
        // siblings would cover earlier ones.
        const style = [
          styles.slot,
          index > 0 && styles.overlap,
          { backgroundColor: backgroundElevation1, zIndex: COLLAPSED_ICON_COUNT - index },
        ];
        // Empty discs stay where they are, and an animated view takes long to mount.
        if (images.length === 0)
          return (
            <View key={index} style={style}>
              <View style={styles.disc}>
                {/* Plain discs alone look as if the avatars were still to come. */}
                {index === 0 && !isLoading && <IconNavFollowing size={14} fillColor="textBase" />}
              </View>
            </View>
          );
        // The viewer's own item shifts the others by one place. With a drift of 50, slot 0 gets 50
        // + 3 * 82 = 296 without that item, and 50 + 2 * 82 = 214 with it.
        const driftX = itemDriftX(
          index + myStoryOffset,
          COLLAPSED_ICON_COUNT - 1,
          morphDriftX,
          AVATAR_STACK_STEP,
        );
        // `itemDriftX` measures the way from shelf to stack. These icons rest in the stack and
        // travel the opposite way, hence the minus signs.
        return (
          <CollapsedIcon
            key={index}
            style={style}
            image={images[index]}
            shelfProgress={shelfProgress}
            driftX={-driftX}
            translateY={-morphTranslateY}
          />
        );
      })}
    </CoreInteractive>
  );
}

/**
 * Each overlapping slot adds 27 - 21 = 6, so four slots are 45 wide.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  slot: { width: 27, height: 27, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  overlap: { marginStart: -21 },
  disc: {
    width: 23,
    height: 23,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: 'rgba(173, 173, 184, 0.43)',
  },
  image: { width: '100%', height: '100%' },
});
