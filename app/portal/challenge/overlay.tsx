import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ModalWindow, SNACKBAR_DURATION, spacing, useSnackbar } from '#app/components';
import type { ChallengeOutcome, ChallengePresentation } from '#app/graphql/challenges';
import { PortalCloseButton, PortalFrame, PortalNotice } from '../frame';
import { useResolvedViewerId } from '../identity';
import { ChallengeSudoWebView } from '../sudo';
import { ChallengeWebView } from './challenge-web-view';
import { messages } from './messages';
import { useChallengeSudoPhase } from './sudo-phase';

const challengeStyles = StyleSheet.create({
  container: { flex: 1 },
  body: { flex: 1 },
  header: { flexDirection: 'row', justifyContent: 'flex-end', padding: spacing.s0100 },
  dialogName: { position: 'absolute', top: 0, start: 0, width: 20, height: 20, pointerEvents: 'none' },
});

function ChallengeLayer({ onRequestClose, children }: { onRequestClose(): void; children?: ReactNode }) {
  const label = useIntl().formatMessage(messages.dialogLabel);
  return (
    <ModalWindow
      opensByItself
      animation="slide"
      accessibilityLabel={label}
      onRequestClose={onRequestClose}
      testID="challenge-gates-overlay"
    >
      <PortalFrame>
        <View style={challengeStyles.container}>
          {/* Phones don't announce a window's label, so the first element carries it. */}
          <View
            accessible
            accessibilityRole="header"
            accessibilityLabel={label}
            style={challengeStyles.dialogName}
          />
          {children}
        </View>
      </PortalFrame>
    </ModalWindow>
  );
}

interface ChallengeOverlayProps {
  presentation: ChallengePresentation;
  onOutcome(outcome: ChallengeOutcome): void;
}

/** One challenge over the whole screen: its page, and the password step if the page asks for it. */
export function ChallengeOverlay({ presentation, onOutcome }: ChallengeOverlayProps) {
  const { formatMessage } = useIntl();
  const { state, onReauthRequested, onSudoSuccess, onSudoAborted } = useChallengeSudoPhase(
    useResolvedViewerId(),
  );
  const { addSnackbar } = useSnackbar();
  function onPageEnded(outcome: ChallengeOutcome): void {
    // The overlay closes by itself, and what the viewer wanted isn't done.
    if (outcome === 'failure') {
      const message = formatMessage(messages.reauthUnsupported);
      addSnackbar({ message, type: 'error', duration: SNACKBAR_DURATION.longest });
    }
    onOutcome(outcome);
  }
  const close = () => onOutcome(state.phase === 'reauth-unsupported' ? 'failure' : 'dismissed');

  return (
    <ChallengeLayer onRequestClose={close}>
      <View style={challengeStyles.header}>
        <PortalCloseButton
          label={formatMessage(messages.close)}
          onPress={close}
          testID="challenge-gates-close"
        />
      </View>
      <View style={challengeStyles.body}>
        {state.phase === 'challenge' && (
          <ChallengeWebView
            key={state.mountKey}
            presentation={presentation}
            resumePhoneNumber={state.resumePhoneNumber}
            onOutcome={onPageEnded}
            onReauthRequested={onReauthRequested}
          />
        )}
        {state.phase === 'sudo' && (
          <ChallengeSudoWebView
            userId={state.userId}
            accessibilityLabel={formatMessage(messages.sudoWebviewLabel)}
            onSudoSuccess={onSudoSuccess}
            onSudoAborted={onSudoAborted}
          />
        )}
        {state.phase === 'reauth-unsupported' && (
          <PortalNotice
            text={formatMessage(messages.reauthUnsupported)}
            testID="challenge-gates-reauth-unsupported"
          />
        )}
      </View>
    </ChallengeLayer>
  );
}
