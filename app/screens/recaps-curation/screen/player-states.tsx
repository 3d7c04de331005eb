import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, radii, StatusText, spacing, useTheme } from '#app/components';
import { useIsZevraBuild } from '#app/platform';
import { useAuth, useOpenLogin } from '#app/session';
import { messages } from './messages';

export function LoadFailure({ error, onRetry }: { error: Error; onRetry(): void }) {
  const { formatMessage } = useIntl();
  const showsDetails = useIsZevraBuild();
  const { isLoggedIn } = useAuth();
  const openLogin = useOpenLogin('recaps_curation');
  if (!isLoggedIn) {
    return (
      <View style={styles.notice} testID="recaps-curation-signed-out">
        <StatusText textAlign="center">{formatMessage(messages.signedOut)}</StatusText>
        <Button fullWidth onPress={openLogin} testID="recaps-curation-log-in">
          {formatMessage(messages.logIn)}
        </Button>
      </View>
    );
  }
  return (
    <View style={styles.notice} testID="recaps-curation-load-error">
      <StatusText textAlign="center">{formatMessage(messages.loadFailed)}</StatusText>
      {showsDetails && (
        <CoreText type="caption" color="alt" textAlign="center">
          {formatMessage(messages.loadFailedDetail, { message: error.message })}
        </CoreText>
      )}
      <Button fullWidth onPress={onRetry} testID="recaps-curation-retry">
        {formatMessage(messages.retry)}
      </Button>
    </View>
  );
}

export function NoClips({ onCreateClips }: { onCreateClips(): void }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.notice} testID="recaps-curation-no-clips">
      <CoreText textAlign="center">{formatMessage(messages.noClips)}</CoreText>
      <Button fullWidth onPress={onCreateClips} testID="recaps-curation-create-clips">
        {formatMessage(messages.createClips)}
      </Button>
    </View>
  );
}

export function EmptyPlayer() {
  const backgroundColor = useTheme().colors.backgroundFloat;
  return <View style={[styles.panel, { backgroundColor }]} testID="recaps-curation-filtered-empty-player" />;
}

const styles = StyleSheet.create({
  notice: { width: '80%', gap: spacing.s0200 },
  panel: { flex: 1, alignSelf: 'stretch', borderRadius: radii.extraLarge },
});
