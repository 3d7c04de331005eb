import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, CoreText, defineMessages, LoadingSpinner, spacing } from '#app/components';
import type { RaidHighlightPayload } from './model';

const messages = defineMessages({
  avatar: { id: 'Raid.avatar', defaultMessage: "{displayName}''s avatar" },
});

interface RaidPromptRowProps
  extends Pick<RaidHighlightPayload, 'targetLogin' | 'targetProfileImageURL' | 'targetDisplayName'> {
  message: ReactNode;
  action: ReactNode;
}

export function RaidPromptRow(props: RaidPromptRowProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row}>
      <Avatar
        size={30}
        userLogin={props.targetLogin}
        src={props.targetProfileImageURL || null}
        alt={formatMessage(messages.avatar, { displayName: props.targetDisplayName })}
        testID="highlight-raid-avatar"
      />
      <View style={styles.message}>
        <CoreText testID="highlight-raid-message">{props.message}</CoreText>
      </View>
      {props.action}
    </View>
  );
}

interface RaidSpinnerCountdownProps {
  seconds: number;
  testID: string;
  secondsTestID: string;
}

export const RaidSpinnerCountdown = ({ seconds, testID, secondsTestID }: RaidSpinnerCountdownProps) => (
  <View style={[styles.centred, styles.square]} testID={testID}>
    <LoadingSpinner size="default" delay={0} />
    <View style={[styles.centred, styles.overlay]}>
      <CoreText type="caption" bold tabularNums testID={secondsTestID}>
        {seconds}
      </CoreText>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  message: { flex: 1, minWidth: 0 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  square: { width: 32, height: 32 },
  overlay: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
