import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { CoreInteractive, defineMessages, IconComments, MINIMUM_HIT_AREA } from '#app/components';
import { formatCommentCount } from './count-text';
import { RollingCount } from './rolling-count';

/** "disabled" is what a broadcaster sees on their own clip while its comments are off. */
export type ClipCommentsIngressState = 'enabled' | 'disabled' | 'hidden';

const messages = defineMessages({
  open: {
    id: 'ClipComments.open',
    defaultMessage: '{count, plural, =0 {Comments} one {# comment} other {# comments}}',
  },
  off: { id: 'ClipComments.off', defaultMessage: 'Comments are turned off' },
});

const styles = StyleSheet.create({
  button: {
    minWidth: MINIMUM_HIT_AREA,
    minHeight: MINIMUM_HIT_AREA,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  faded: { opacity: 0.5 },
});

interface ClipCommentsButtonProps {
  commentCount: number;
  state: ClipCommentsIngressState;
  onPress(): void;
  /** Each new value rolls the count up from `rollFromText`. */
  rollID?: number;
  rollFromText?: string;
  testID?: string;
}

export function ClipCommentsButton({
  commentCount,
  state,
  onPress,
  rollID,
  rollFromText,
  testID,
}: ClipCommentsButtonProps) {
  const intl = useIntl();
  if (state === 'hidden') return null;
  const isOff = state === 'disabled';
  return (
    <CoreInteractive
      disabled={isOff}
      onPress={onPress}
      accessibilityLabel={intl.formatMessage(isOff ? messages.off : messages.open, { count: commentCount })}
      style={({ pressed }) => [styles.button, (pressed || isOff) && styles.faded]}
      testID={testID}
    >
      <IconComments size={28} fillColor="textOverlay" />
      {!isOff && (
        <RollingCount key={rollID} text={formatCommentCount(intl, commentCount)} fromText={rollFromText} />
      )}
    </CoreInteractive>
  );
}
