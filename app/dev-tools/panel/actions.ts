import { type ChallengeKind, presentChallenge } from '#app/graphql/challenges';
import { alerts, clipboardSetString, noop } from '#app/platform';
import { resetNativeSettingsMigration } from '#app/settings';

export const FORCED_CHALLENGE_KINDS: readonly ChallengeKind[] = [
  'phone-verification',
  'reverify-phone',
  'nudge',
  'pii-nudge',
  'outright-deny',
];

export function forceChallenge(kind: ChallengeKind): void {
  presentChallenge({
    challengeId: 'debug-forced-challenge',
    kind,
    rawKind: kind,
    origin: 'Chat',
    challengeContent: 'A test message from the developer tools',
    showExplanation: false,
    operationName: 'DevToolsPanelForcedChallenge',
    requestId: '',
    chatMessageNonce: '',
  }).catch(noop);
}

/** Copies the viewer's token. No alert ever shows it. */
export async function copyToken(token: string | null | undefined): Promise<void> {
  if (!token) alerts().show({ title: 'No token', message: 'Not logged in — no token available.' });
  else if (await clipboardSetString(token))
    alerts().show({ title: 'Copied', message: 'OAuth token copied to clipboard.' });
  else alerts().show({ title: 'OAuth Token', message: 'The token was not copied.' });
}

export function confirmMigrationReset(): void {
  alerts().show({
    title: 'Reset native-settings migration?',
    message:
      'Clears the migration watermarks and every key it seeds. Reload the app manually to re-run the migration from the native blob.',
    buttons: [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Reset', style: 'destructive', onPress: resetNativeSettingsMigration },
    ],
  });
}
