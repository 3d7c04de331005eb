import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  type ButtonProps,
  CoreText,
  defineMessages,
  IconNavDashboard,
  IconNimbo,
  IconStreaming,
  spacing,
  useIsLargeText,
  useTheme,
} from '#app/components';
import { hostNavigation } from '#app/host';
import { isRecord } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { type ChannelProfileUser, useChannelProfileInteractionTracking } from '../core';

const TRIAL_PROMOTIONS = ['NIMBO_FREE_TRIAL_SEVEN_DAY', 'NIMBO_FREE_TRIAL_THIRTY_DAY'];

/** The start of the latest stream whose summary the owner has seen, by channel id. */
export const profileAnalyticsViewedDates = createStorageKey<Record<string, string | undefined>>(
  'profileAnalyticsViewedDates',
  {},
  isRecord,
);

const messages = defineMessages({
  streamManager: { id: 'cZ8SJe', defaultMessage: 'Stream Manager' },
  analytics: { id: 'oYxxnN', defaultMessage: 'Analytics' },
  nimbo: { id: 'zxGhal', defaultMessage: 'Try Ad-Free' },
  newSummary: { id: 'WSCptS', defaultMessage: 'New stream summary available' },
});

/** The buttons on the owner's own profile: the host's creator tools, and the offer of Nimbo. */
export function OwnProfileActions({ profile }: { profile: ChannelProfileUser }) {
  const { formatMessage } = useIntl();
  const trackTap = useChannelProfileInteractionTracking();
  const { hasActiveNimbo, hasUsedFreeTrial, nimboPromotion } = profile.nimboStatus ?? {};
  const isTrialOffered = hasUsedFreeTrial === false && TRIAL_PROMOTIONS.includes(nimboPromotion ?? '');
  const latestCompletedStream = profile.streamSessions
    ?.flatMap(({ startedAt, endedAt }) => (startedAt && endedAt ? [startedAt] : []))
    .sort()
    .at(-1);
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <ProfileAction
          label={formatMessage(messages.streamManager)}
          icon={IconStreaming}
          shrinkLabelToFit
          onPress={() => {
            trackTap('stream_manager_button');
            hostNavigation.openProfileStreamManager(profile.id);
          }}
          testID="channel-profile-stream-manager-button"
        />
        <ProfileAnalyticsAction profileID={profile.id} latestCompletedStream={latestCompletedStream} />
      </View>
      {!hasActiveNimbo && (
        <View style={styles.row}>
          <ProfileAction
            label={formatMessage(messages.nimbo)}
            icon={IconNimbo}
            onPress={() => {
              trackTap('nimbo');
              hostNavigation.openProfileNimbo(formatMessage(messages.nimbo), isTrialOffered);
            }}
            testID="channel-profile-nimbo-button"
          />
        </View>
      )}
    </View>
  );
}

/** "Analytics", with a dot when a stream has ended since the owner last opened it. */
function ProfileAnalyticsAction({
  profileID,
  latestCompletedStream: latest,
}: {
  profileID: string;
  latestCompletedStream: string | undefined;
}) {
  const { formatMessage } = useIntl();
  const trackTap = useChannelProfileInteractionTracking();
  const { value: viewed, setValue: setViewed, isHydrated } = useStorage(profileAnalyticsViewedDates);
  const seen = viewed[profileID];
  const hasNewSummary = seen !== undefined && latest !== undefined && latest > seen;
  // A write before the map has loaded would drop the entries of other channels.
  const canStore = isHydrated && latest !== undefined;
  useEffect(() => {
    if (canStore && seen === undefined) setViewed({ ...viewed, [profileID]: latest });
  }, [canStore, seen, viewed, setViewed, profileID, latest]);
  return (
    <ProfileAction
      label={formatMessage(messages.analytics)}
      icon={IconNavDashboard}
      indicator={hasNewSummary}
      accessibilityValue={hasNewSummary ? { text: formatMessage(messages.newSummary) } : undefined}
      onPress={() => {
        trackTap('stream_summary_button');
        if (canStore) setViewed({ ...viewed, [profileID]: latest });
        hostNavigation.openProfileCreatorManagement('analytics');
      }}
      testID="channel-profile-analytics-button"
    />
  );
}

interface ProfileActionProps extends Pick<ButtonProps, 'icon' | 'onPress' | 'accessibilityValue' | 'testID'> {
  label: string;
  indicator?: boolean;
  shrinkLabelToFit?: boolean;
}

function ProfileAction({
  label,
  indicator = false,
  shrinkLabelToFit = false,
  ...button
}: ProfileActionProps) {
  const { colors } = useTheme();
  // Large labels take two lines instead.
  const isLargeText = useIsLargeText();
  return (
    <View style={styles.action}>
      <Button {...button} variant="secondary" fullWidth>
        {shrinkLabelToFit && !isLargeText ? (
          <CoreText bold numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.85}>
            {label}
          </CoreText>
        ) : (
          label
        )}
      </Button>
      {indicator && (
        <View
          pointerEvents="none"
          style={[
            styles.dot,
            { backgroundColor: colors.borderFirstTimeChatter, borderColor: colors.backgroundButtonSecondary },
          ]}
          testID={`${button.testID}-indicator`}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.s0100 },
  row: { flexDirection: 'row', gap: spacing.s0100 },
  action: { flex: 1 },
  dot: { position: 'absolute', top: 4, end: 4, width: 14, height: 14, borderRadius: 7, borderWidth: 3 },
});
