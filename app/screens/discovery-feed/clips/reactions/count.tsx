/*
 * Shows a clip's total reactions in compact form, as a second button for the balloon. When the
 * balloon is open or the total is unknown, the count turns transparent but stays mounted, so the
 * layout around it doesn't move.
 */
import { useIntl } from 'react-intl';
import { Pressable } from 'react-native';
import {
  CoreText,
  defineMessages,
  formatCompactNumber,
  shortCount,
  useMinimumHitArea,
} from '#app/components';

/**
 * The plural form is chosen by count, while the "other" form prints the compact text that is also
 * on screen.
 */
const messages = defineMessages({
  count: {
    id: 'ClipReaction.count',
    defaultMessage: '{count, plural, one {# reaction} other {{formattedCount} reactions}}',
  },
});

const HIT_LIMITS = { top: 0, bottom: 16, left: 12, right: 12 };

interface ReactionCountProps {
  /** Undefined while it isn't known. Its place then stays empty. */
  totalCount: number | undefined;
  balloonOpen: boolean;
  /** Whether a comment count shows below, which this one is then aligned with. */
  showsClipComments: boolean;
  onPress(): void;
  testID: string;
}

export function ReactionCount({
  totalCount,
  balloonOpen,
  showsClipComments,
  onPress,
  testID,
}: ReactionCountProps) {
  const intl = useIntl();
  // Opacity alone would leave a button that can be pressed and read out, so this also disables it
  // and hides it from screen readers.
  const isHidden = balloonOpen || totalCount === undefined;
  // An unknown total is formatted as 0, but the count is hidden then, so no false 0 is seen.
  const count = totalCount ?? 0;
  const formattedCount = formatCompactNumber(intl, count);
  return (
    <Pressable
      {...useMinimumHitArea({ limits: HIT_LIMITS })}
      onPress={onPress}
      disabled={isHidden}
      aria-hidden={isHidden}
      accessibilityRole="button"
      accessibilityLabel={intl.formatMessage(messages.count, {
        count: shortCount(count),
        formattedCount,
      })}
      style={{ opacity: isHidden ? 0 : 1, marginTop: showsClipComments ? -4 : 0 }}
      testID={testID}
    >
      <CoreText {...(showsClipComments && { type: 'caption', bold: true })}>{formattedCount}</CoreText>
    </Pressable>
  );
}
