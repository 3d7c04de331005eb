import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, LoadingSpinner, PageLoadFailure } from '#app/components';
import { useTabsPanelInsetTop } from '#app/components/pager';
import { useOnReconnect } from '#app/platform';
import { SignedOut } from '#app/screens/shared/signed-out';
import { useAuthOptional } from '#app/session';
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
  /** Whether the profile is the viewer's own, whoever that is. */
  isOwn: boolean;
  onBack?: () => void;
}

/** The screen while the profile loads, and when it couldn't. */
export function ProfilePlaceholder({ state, isOwn, onBack }: ProfilePlaceholderProps) {
  const { formatMessage } = useIntl();
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;

  function renderContent() {
    if (state.status === 'loading') {
      return (
        <View style={styles.centred} testID="channel-profile-loading">
          <LoadingSpinner />
        </View>
      );
    }
    if (isOwn && !isLoggedIn) {
      return <SignedOut loginSource="channel_profile" testID="channel-profile-signed-out" />;
    }
    return (
      <PageLoadFailure
        text={formatMessage(state.isMissing ? messages.missing : messages.failed)}
        hint={state.isMissing ? formatMessage(messages.missingHint) : undefined}
        onRetry={state.retry}
        testID="channel-profile-error"
      />
    );
  }

  return (
    <>
      <ProfileTopBar onBack={onBack} />
      {renderContent()}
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
