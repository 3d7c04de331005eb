import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import {
  Avatar,
  Button,
  CoreText,
  formatPastRelativeDate,
  IconClose,
  loadFailureMessages,
  OverlayIconButton,
  StatusText,
  spacing,
  swallowPress,
} from '#app/components';
import { isRightToLeft } from '#app/platform';
import type { StoryCreator } from './creators';
import { messages } from './messages';

const AVATAR_SIZE = 32;
/** A longer press is a hold, and doesn't step when it ends. */
const HOLD_MS = 250;
/** A finger that moves further than this swipes, and no longer taps. */
const SWIPE_DISTANCE = 24;

export const nameOf = ({ displayName, login }: StoryCreator): string => displayName ?? login ?? '';

interface StoryHeaderProps {
  creator: StoryCreator;
  createdAt?: string | null;
  onClose(): void;
}

export function StoryHeader({ creator, createdAt, onClose }: StoryHeaderProps) {
  const intl = useIntl();
  return (
    <View style={styles.header}>
      <View style={styles.creator}>
        <Avatar size={AVATAR_SIZE} userLogin={creator.login} src={creator.profileImageURL} alt="" />
        <View style={styles.name}>
          <CoreText bold color="overlay" numberOfLines={1} testID="stories-creator">
            {nameOf(creator)}
          </CoreText>
        </View>
        {!!createdAt && (
          <CoreText type="caption" color="overlay-alt">
            {formatPastRelativeDate(createdAt, intl)}
          </CoreText>
        )}
      </View>
      <OverlayIconButton
        icon={IconClose}
        label={intl.formatMessage(messages.close)}
        onPress={onClose}
        testID="stories-close"
      />
    </View>
  );
}

interface TapZonesProps {
  onRewind(): void;
  onAdvance(): void;
  onClose(): void;
  isHeld: boolean;
  onHoldChange(isHeld: boolean): void;
}

/**
 * The leading third of the screen rewinds and the rest advances. Holding either one pauses. A sideways swipe steps as
 * if it pulled the next story in, and a swipe down closes.
 */
export function TapZones({ onRewind, onAdvance, onClose, isHeld, onHoldChange }: TapZonesProps) {
  const { formatMessage } = useIntl();
  const swipe = usePanGesture({
    testID: 'stories-swipe',
    runOnJS: true,
    minDistance: SWIPE_DISTANCE,
    // A finger that holds may drift. On a phone, a swipe would end its press, and the story would go on under it.
    enabled: !isHeld,
    onDeactivate({ translationX, translationY, canceled }) {
      if (canceled) return;
      swallowPress();
      const isSideways = Math.abs(translationX) > Math.abs(translationY);
      if (isSideways) (translationX < 0 === isRightToLeft() ? onRewind : onAdvance)();
      else if (translationY > 0) onClose();
    },
  });
  const zone = {
    accessibilityRole: 'button',
    delayLongPress: HOLD_MS,
    onLongPress: () => onHoldChange(true),
    onPressOut: () => onHoldChange(false),
  } as const;
  return (
    <GestureDetector gesture={swipe}>
      <View style={[StyleSheet.absoluteFill, styles.zones]}>
        <Pressable
          {...zone}
          accessibilityLabel={formatMessage(messages.previous)}
          onPress={onRewind}
          style={styles.rewind}
          testID="stories-rewind"
        />
        <Pressable
          {...zone}
          accessibilityLabel={formatMessage(messages.next)}
          onPress={onAdvance}
          style={styles.advance}
          testID="stories-advance"
        />
      </View>
    </GestureDetector>
  );
}

/** Stands in for a story that can't be shown. Without `onRetry` the story is gone for good. */
export function StoryUnavailable({ onRetry, onSkip }: { onRetry?: () => void; onSkip(): void }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.unavailable} testID="stories-unavailable">
      <StatusText color="overlay" textAlign="center">
        {formatMessage(onRetry ? messages.failed : messages.gone)}
      </StatusText>
      <View style={styles.buttons}>
        {onRetry && <Button onPress={onRetry}>{formatMessage(loadFailureMessages.retry)}</Button>}
        <Button variant="secondary" onPress={onSkip}>
          {formatMessage(messages.skip)}
        </Button>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: spacing.s0150,
    paddingEnd: spacing.s0050,
    paddingTop: spacing.s0050,
    pointerEvents: 'box-none',
  },
  creator: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, pointerEvents: 'none' },
  name: { flexShrink: 1 },
  zones: { flexDirection: 'row' },
  rewind: { flex: 1 },
  advance: { flex: 2 },
  unavailable: { alignItems: 'center', gap: spacing.s0200, padding: spacing.s0200 },
  buttons: { flexDirection: 'row', gap: spacing.s0100 },
});
