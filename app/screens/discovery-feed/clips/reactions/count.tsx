import { useIntl } from 'react-intl';
import { Pressable } from 'react-native';
import {
  CoreText,
  defineMessages,
  formatCompactNumber,
  shortCount,
  useMinimumHitArea,
} from '#app/components';

const messages = defineMessages({
  count: {
    id: 'ClipReaction.count',
    defaultMessage: '{count, plural, one {# reaction} other {{formattedCount} reactions}}',
  },
});

const HIT_LIMITS = { top: 0, bottom: 16, left: 12, right: 12 };

interface ReactionCountProps {
  totalCount: number;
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
  const formattedCount = formatCompactNumber(intl, totalCount);
  return (
    <Pressable
      {...useMinimumHitArea({ limits: HIT_LIMITS })}
      onPress={onPress}
      disabled={balloonOpen}
      aria-hidden={balloonOpen}
      accessibilityRole="button"
      accessibilityLabel={intl.formatMessage(messages.count, {
        count: shortCount(totalCount),
        formattedCount,
      })}
      style={{ opacity: balloonOpen ? 0 : 1, marginTop: showsClipComments ? -4 : 0 }}
      testID={testID}
    >
      <CoreText {...(showsClipComments && { type: 'caption', bold: true })}>{formattedCount}</CoreText>
    </Pressable>
  );
}
