import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  defineMessages,
  LoadingSpinner,
  PageLoadFailure,
  SafeAreaView,
  spacing,
  useTheme,
} from '#app/components';
import { hostNavigation } from '#app/host';
import { useAppNavigation, useAppRoute } from '#app/navigation';
import { SignedOut } from '#app/screens/shared/signed-out';
import { StandaloneChat } from '#app/screens/theatre/chat/standalone';
import { StandaloneChannelProvider } from '#app/screens/theatre/standalone';
import { ScreenNameContext } from '#app/telemetry';
import { ModViewHeader } from './header';
import { useModView } from './use-mod-view';

const messages = defineMessages({
  denied: { id: 'ModView.denied', defaultMessage: "You don''t have access to this channel''s Rur Idud" },
  deniedHint: {
    id: 'ModView.deniedHint',
    defaultMessage: 'Only the channel and its moderators can open it.',
  },
  failed: { id: 'ModView.failed', defaultMessage: "Rur Idud didn''t load" },
});

/** Rur Idud: a channel's chat with the moderator's tools, without the video. */
export function ModViewScreen() {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const navigation = useAppNavigation();
  const channelID = useAppRoute<'ModView'>().params?.channelID ?? '';
  const { status, isOwner, isLive, broadcaster, chatChannel, retry } = useModView(channelID);

  function close(): void {
    // The host doesn't say whether it had a surface to close, so the app also goes back.
    hostNavigation.dismissModView(false);
    if (navigation.canGoBack()) navigation.goBack();
  }

  return (
    <SafeAreaView
      edges={['top', 'left', 'right']}
      style={[styles.screen, { backgroundColor: colors.backgroundBody }]}
      testID="mod-view"
    >
      <ModViewHeader
        channel={
          broadcaster && {
            displayName: broadcaster.displayName,
            login: broadcaster.login,
            avatarURL: broadcaster.profileImageURL,
            title: broadcaster.broadcastSettings?.title,
            isLive,
          }
        }
        isOwner={isOwner}
        onClose={close}
      />
      {status === 'allowed' && chatChannel && (
        <StandaloneChannelProvider key={channelID} channel={chatChannel} loginSource="mod_view">
          <ScreenNameContext value="mod_view">
            <StandaloneChat />
          </ScreenNameContext>
        </StandaloneChannelProvider>
      )}
      {status === 'loading' && (
        <View style={styles.centred}>
          <LoadingSpinner />
        </View>
      )}
      {status === 'signed-out' && <SignedOut loginSource="mod_view" testID="mod-view-signed-out" />}
      {status === 'denied' && (
        <View style={styles.centred} testID="mod-view-denied">
          <CoreText bold accessibilityRole="header" textAlign="center">
            {formatMessage(messages.denied)}
          </CoreText>
          <CoreText color="alt-2" textAlign="center">
            {formatMessage(messages.deniedHint)}
          </CoreText>
        </View>
      )}
      {status === 'failed' && (
        <PageLoadFailure text={formatMessage(messages.failed)} onRetry={retry} testID="mod-view-error" />
      )}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  centred: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0050,
    padding: spacing.s0200,
  },
});
