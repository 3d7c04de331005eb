import { Platform, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, spacing } from '#app/components';
import { alerts, CHECKOUT_LABEL, clipboardSetString, DEBUG_TOOLS_ENABLED } from '#app/platform';
import type { AuthContextValue } from '#app/session';
import { ActionButton, Heading, Separator, TabScroll } from '../controls';
import { confirmMigrationReset, copyToken, FORCED_CHALLENGE_KINDS, forceChallenge } from './actions';
import { slugOf } from './slug';

const BUILD = DEBUG_TOOLS_ENABLED ? ['development', CHECKOUT_LABEL].filter(Boolean).join(' · ') : 'release';

function engineName(): string {
  if ('HermesInternal' in globalThis) return 'Hermes';
  return Platform.OS === 'web' ? 'Browser' : 'JavaScriptCore';
}

function InfoRow({ label, value }: { label: string; value: string }) {
  async function copy(): Promise<void> {
    if (await clipboardSetString(value)) alerts().show({ title: 'Copied', message: `${label}: ${value}` });
  }
  return (
    <CoreInteractive onPress={copy} style={styles.row} testID={`devtools-info-${slugOf(label)}`}>
      <CoreText color="alt-2">{label}</CoreText>
      <CoreText>{value}</CoreText>
    </CoreInteractive>
  );
}

export interface InfoTabProps {
  auth: AuthContextValue | null;
  onClose(): void;
  onOpenPlayerDemo(): void;
}

export function InfoTab({ auth, onClose, onOpenPlayerDemo }: InfoTabProps) {
  const afterClosing = (action: () => void) => () => {
    onClose();
    action();
  };
  return (
    <TabScroll>
      <View>
        <InfoRow label="Platform" value={Platform.OS} />
        <InfoRow label="Build" value={BUILD} />
        <InfoRow label="Engine" value={engineName()} />
        <InfoRow label="Auth" value={auth?.isLoggedIn ? 'Logged in' : 'Logged out'} />
      </View>
      <ActionButton label="Copy token" onPress={() => copyToken(auth?.token)} testID="devtools-copy-token" />
      <ActionButton
        label="Open the player demo"
        onPress={afterClosing(onOpenPlayerDemo)}
        testID="devtools-player-demo"
      />
      <ActionButton
        label="Reset native-settings migration"
        onPress={confirmMigrationReset}
        testID="devtools-reset-migration"
      />
      <Separator />
      <Heading>Force a challenge</Heading>
      {FORCED_CHALLENGE_KINDS.map((kind) => (
        <ActionButton
          key={kind}
          label={kind}
          onPress={afterClosing(() => forceChallenge(kind))}
          testID={`devtools-challenge-${kind}`}
        />
      ))}
    </TabScroll>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.s0200,
    minHeight: 44,
  },
});
