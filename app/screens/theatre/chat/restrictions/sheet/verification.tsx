import { useQuery } from '@apollo/client/react';
import { CURRENT_USER_CONTACT_QUERY, selectCurrentUserEmail } from '#app/moderation/current-user';
import { useKeyedState, useTrack, useViewerVisit } from '#app/platform';
import {
  EmailVerificationSheet,
  PhoneVerificationSheet,
  useChatVerificationSheets,
  type VerifyKind,
} from '#app/portal/phone';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { SurfaceCrashNotice } from '../../room';

/** Runs one verification flow at a time. A change of viewer ends it. */
export function useVerification(refetchAccountReasons: () => Promise<unknown>) {
  const { id: channelID, login: channel, viewer } = useChannel();
  const track = useTrack();
  const { handleVerified, trackInteraction } = useChatVerificationSheets({
    refetchAccountReasons,
    track,
    channel,
    channelID,
  });
  const [flow, setFlow] = useKeyedState<{ kind: VerifyKind; visible: boolean } | null>(
    useViewerVisit(),
    null,
  );
  const contact = useQuery(CURRENT_USER_CONTACT_QUERY, { skip: flow?.kind !== 'email' });

  const onClose = () => setFlow((last) => last && { ...last, visible: false });
  const onClosed = () => setFlow(null);
  function onVerified(): void {
    onClose();
    handleVerified();
  }
  const props = { onClose, onClosed, onVerified, trackInteraction };
  return {
    start: (kind: VerifyKind) => setFlow(viewer.isLoggedIn ? { kind, visible: true } : null),
    // Opens as soon as the service has named the viewer.
    sheet: flow && viewer.id && (
      <ErrorBoundary name="ChatVerificationSheet" fallback={<SurfaceCrashNotice onClose={onClosed} />}>
        {flow.kind === 'phone' ? (
          <PhoneVerificationSheet {...props} {...flow} userId={viewer.id} />
        ) : (
          <EmailVerificationSheet
            {...props}
            {...flow}
            userId={viewer.id}
            email={selectCurrentUserEmail(contact.data)}
          />
        )}
      </ErrorBoundary>
    ),
  };
}
