/*
 * Draws the button under a comment that opens, extends or closes its thread. It holds no state:
 * the label and arrow come from the props, and the press handler is the caller's, so both must
 * follow the same rule for when a press closes.
 */
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconAngleDown,
  IconAngleUp,
  LoadingSpinner,
  spacing,
} from '#app/components';

/**
 * The count picks the plural form: 1 gives "View 1 reply", 3 gives "View 3 replies".
 */
const messages = defineMessages({
  view: {
    id: 'ClipComments.viewReplies',
    defaultMessage: '{count, plural, one {View # reply} other {View # replies}}',
  },
  viewMore: {
    id: 'ClipComments.viewMoreReplies',
    defaultMessage: '{count, plural, one {View # more reply} other {View # more replies}}',
  },
  hide: { id: 'ClipComments.hideReplies', defaultMessage: 'Hide replies' },
});

const styles = StyleSheet.create({
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0050,
    paddingHorizontal: spacing.s0200,
    paddingTop: spacing.s0150,
    paddingBottom: spacing.s0050,
  },
});

interface RepliesToggleProps {
  isExpanded: boolean;
  /**
   * Swaps the arrow for a spinner; the button stays pressable meanwhile.
   */
  isLoading: boolean;
  totalCount: number;
  /** The replies on further pages. At 0, a press closes an open thread. */
  remainingCount: number;
  onPress(): void;
  testID: string;
}

export function RepliesToggle({
  isExpanded,
  isLoading,
  totalCount,
  remainingCount,
  onPress,
  testID,
}: RepliesToggleProps) {
  const { formatMessage } = useIntl();
  // An open thread with 4 remaining reads "View 4 more replies" beside a down arrow; with 0 it
  // reads "Hide replies" beside an up arrow.
  const closes = isExpanded && remainingCount === 0;
  const whileExpanded = closes ? messages.hide : messages.viewMore;
  const Arrow = closes ? IconAngleUp : IconAngleDown;
  return (
    <CoreInteractive
      onPress={onPress}
      accessibilityState={{ expanded: isExpanded, busy: isLoading }}
      style={styles.toggle}
      testID={testID}
    >
      <CoreText type="caption" color="alt-2" bold>
        {formatMessage(isExpanded ? whileExpanded : messages.view, {
          count: isExpanded ? remainingCount : totalCount,
        })}
      </CoreText>
      {isLoading ? <LoadingSpinner size="small" delay={0} /> : <Arrow size={16} fillColor="textAlt2" />}
    </CoreInteractive>
  );
}
