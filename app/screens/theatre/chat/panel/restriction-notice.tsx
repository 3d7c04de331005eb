import { type ReactNode, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { openChatLink } from '#app/chat-lines';
import {
  Button,
  CoreText,
  createThemeStyles,
  defineMessages,
  IconButton,
  IconClose,
  IconNotificationError,
  IconNotificationInfo,
  radii,
  spacing,
  useTheme,
  useTimeoutCountdown,
} from '#app/components';
import { endpoints } from '#app/platform';
import { type ChatRestrictionState, useFollowSecondsRemaining } from '../restrictions';
import { type RestrictionStep, restrictionCopy } from './restriction-copy';

const messages = defineMessages({
  follow: { id: 'ChatRestriction.follow', defaultMessage: 'Follow' },
  subscribe: { id: 'ChatRestriction.subscribe', defaultMessage: 'Subscribe' },
  acknowledge: { id: 'ChatRestriction.acknowledge', defaultMessage: 'I understand' },
  openSecuritySettings: { id: 'ChatRestriction.verify', defaultMessage: 'Open settings' },
  close: { id: 'ChatRestriction.close', defaultMessage: 'Close' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    notice: {
      flexDirection: 'row',
      gap: spacing.s0100,
      padding: spacing.s0100,
      paddingStart: spacing.s0150,
      marginBottom: spacing.s0050,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt,
    },
    content: { flex: 1, gap: spacing.s0050, paddingVertical: spacing.s0050 },
    icon: { paddingTop: spacing.s0050 },
    step: { alignSelf: 'flex-start', marginTop: spacing.s0050 },
  }),
);

export interface RestrictionNoticeProps {
  state: ChatRestrictionState;
  channelName: string;
  onFollow(): void;
  /** Missing where nothing is sold. */
  onSubscribe?(): void;
}

/** Explains above the composer why the viewer can't chat. Disappears once they can. */
export function RestrictionNotice({ state, channelName, onFollow, onSubscribe }: RestrictionNoticeProps) {
  const intl = useIntl();
  const theme = useTheme();
  const styles = stylesOf(theme);
  const { sheet, restrictions, followedAtMs } = state;
  const { restriction, close } = sheet;
  const strike = restriction?.kind === 'strike' ? restriction.strike : null;
  const timeout = useTimeoutCountdown(strike?.endsAtMs ?? null);
  const follow = useFollowSecondsRemaining(followedAtMs, restrictions.followerOnlyMinutes);
  const slowMode = useTimeoutCountdown(state.slowModeEndsAtMs);
  const reason = restriction?.kind === 'roomMode' ? restriction.reason : null;
  const isOver =
    (strike !== null && state.activeStrike?.id !== strike.id) ||
    (reason === 'followerOnly' && follow.secondsRemaining === 0) ||
    (reason === 'slowMode' && slowMode.secondsRemaining === 0) ||
    (reason === 'subsOnly' && !restrictions.subsOnly) ||
    (reason === 'emoteOnly' && !restrictions.emoteOnly);
  useEffect(() => {
    if (isOver) close();
  }, [isOver, close]);
  if (!restriction || isOver) return null;

  const copy = restrictionCopy(intl, restriction, {
    channelName,
    restrictions,
    followSecondsRemaining: follow.secondsRemaining,
    secondsRemaining: timeout.secondsRemaining,
  });
  const steps: Record<RestrictionStep, (() => void) | undefined> = {
    follow: onFollow,
    subscribe: onSubscribe,
    acknowledge: () => void (strike && state.acknowledgeWarning(strike)),
    openSecuritySettings: () => openChatLink(`${endpoints().site}/settings/security`),
  };
  const takeStep = copy.step && steps[copy.step];
  const Icon = strike ? IconNotificationError : IconNotificationInfo;
  const line = (text: ReactNode) => <CoreText color="alt">{text}</CoreText>;
  return (
    <View style={styles.notice} accessibilityLiveRegion="polite" testID="chat-restriction">
      <View style={styles.icon}>
        <Icon size={20} fillColor={strike ? 'textError' : 'textAlt'} />
      </View>
      <View style={styles.content}>
        <CoreText bold>{copy.title}</CoreText>
        {line(copy.message)}
        {copy.reason && line(`“${copy.reason}”`)}
        {copy.rules?.map((rule) => (
          <View key={rule}>{line(`• ${rule}`)}</View>
        ))}
        {copy.step && takeStep && (
          <View style={styles.step}>
            <Button size="small" onPress={takeStep} testID={`chat-restriction-${copy.step}`}>
              {intl.formatMessage(messages[copy.step])}
            </Button>
          </View>
        )}
      </View>
      <IconButton
        size="small"
        icon={<IconClose size={16} fillColor="textAlt" />}
        accessibilityLabel={intl.formatMessage(messages.close)}
        onPress={close}
      />
    </View>
  );
}
