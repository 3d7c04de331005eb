import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, LoadingSpinner, PageLoadFailure } from '#app/components';
import { useTabsPanelInsetTop } from '#app/components/pager';
import { useOnReconnect } from '#app/platform';
import type { ChannelProfileDataState } from './core';
import { PanelError } from './panel-state';
import { ProfileTopBar } from './top-bar';

const messages = defineMessages({
  missing: { id: 'ChannelProfile.missing', defaultMessage: "We couldn''t find this channel" },
  missingHint: { id: 'ChannelProfile.missingHint', defaultMessage: 'It may have been renamed or closed.' },
  failed: { id: 'ChannelProfile.failed', defaultMessage: "This profile didn''t load" },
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
        <PageLoadFailure
          text={formatMessage(state.isMissing ? messages.missing : messages.failed)}
          hint={state.isMissing ? formatMessage(messages.missingHint) : undefined}
          onRetry={state.retry}
          testID="channel-profile-error"
        />
      )}
    </>
  );
}

/** The message in place of a tab that crashed, or whose code didn't load. */
export function PanelCrashFallback({ onRetry }: { onRetry(): void }) {
  const paddingTop = useTabsPanelInsetTop();
  useOnReconnect(onRetry);
  return (
    <View style={[styles.centred, { paddingTop }]}>
      <PanelError onRetry={onRetry} testID="channel-profile-tab-error" />
    </View>
  );
}

const styles = StyleSheet.create({ centred: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
