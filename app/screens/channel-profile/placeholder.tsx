import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CrashFallbackLayout, defineMessages, LoadingSpinner } from '#app/components';
import { useTabsPanelInsetTop } from '#app/components/pager';
import type { ChannelProfileDataState } from './core';
import { ProfileTopBar } from './top-bar';

const messages = defineMessages({
  missing: { id: 'ChannelProfile.missing', defaultMessage: "We couldn''t find this channel" },
  missingHint: { id: 'ChannelProfile.missingHint', defaultMessage: 'It may have been renamed or closed.' },
  failed: { id: 'ChannelProfile.failed', defaultMessage: "This profile didn''t load" },
  failedHint: { id: 'ChannelProfile.failedHint', defaultMessage: 'Check your connection and try again.' },
  tabFailed: { id: 'ChannelProfile.tabFailed', defaultMessage: "This tab didn''t load" },
  retry: { id: 'ChannelProfile.retry', defaultMessage: 'Try again' },
});

interface ProfilePlaceholderProps {
  state: Exclude<ChannelProfileDataState, { status: 'ready' }>;
  onBack?: () => void;
}

/** The screen while the profile loads, and when it couldn't. */
export function ProfilePlaceholder({ state, onBack }: ProfilePlaceholderProps) {
  const { formatMessage } = useIntl();
  return (
    <>
      <ProfileTopBar onBack={onBack} />
      {state.status === 'loading' ? (
        <View style={styles.centred} testID="channel-profile-loading">
          <LoadingSpinner />
        </View>
      ) : (
        <CrashFallbackLayout
          heading={formatMessage(state.isMissing ? messages.missing : messages.failed)}
          body={formatMessage(state.isMissing ? messages.missingHint : messages.failedHint)}
          retryLabel={formatMessage(messages.retry)}
          onRetry={state.retry}
          backgroundColor="transparent"
          testID="channel-profile-error"
        />
      )}
    </>
  );
}

/** The message in place of a tab that crashed, or whose code didn't load. */
export function PanelCrashFallback({ onRetry }: { onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.centred, { paddingTop: useTabsPanelInsetTop() }]}>
      <CrashFallbackLayout
        heading={formatMessage(messages.tabFailed)}
        body={formatMessage(messages.failedHint)}
        retryLabel={formatMessage(messages.retry)}
        onRetry={onRetry}
        backgroundColor="transparent"
        testID="channel-profile-tab-error"
      />
    </View>
  );
}

const styles = StyleSheet.create({ centred: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
