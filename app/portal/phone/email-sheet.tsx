/*
 * Ties the e-mail verification calls to the shared code step. Once mounted, it sends a code unless
 * a recent one exists; after that, typing, resending and submitting go through the state held
 * here. Each call resolves to a result with a `kind`, on which the handlers branch, and both a
 * right code and an address that proves to be verified already end in `onVerified`.
 */
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';
import { CodeStep, codeMessages } from './code-step';
import { VERIFICATION_ITEM } from './tracking';
import { useEmailVerification } from './use-email-verification';
import { VerificationSheet, type VerificationSheetProps } from './verification-sheet';

const messages = defineMessages({
  title: { id: 'EmailVerification.title', defaultMessage: 'Verify your email address' },
  sentTo: { id: 'EmailVerification.sentTo', defaultMessage: 'Enter the code that we sent to {email}.' },
  sent: {
    id: 'EmailVerification.sent',
    defaultMessage: 'Enter the code that we sent to your email address.',
  },
});

/** Has a code e-mailed to the viewer as it mounts, unless they have one, and takes that code. */
export function EmailVerificationSheet(props: VerificationSheetProps & { email: string | null }) {
  const { email, onVerified, trackInteraction } = props;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { hasRecentCode, sendCode, submitCode, isSending, isSubmitting } = useEmailVerification(props.userId);
  const [typedCode, setTypedCode] = useState('');
  const [error, setError] = useState<string | null>(null);
  // Starts as true, so the instruction shows at once, also when a recent code makes a send
  // needless. A failed first send hides it until a resend succeeds.
  const [hasCode, setHasCode] = useState(true);

  const sendFirstCode = useLatestRef(async () => {
    if (await hasRecentCode()) return;
    const result = await sendCode();
    if (result.kind === 'already-verified') onVerified();
    if (result.kind !== 'failed') return;
    setError(result.message);
    setHasCode(false);
  });
  // The small player hides the sheet, and the effect runs again as it returns. A second code would end the first.
  const hasSentFirst = useRef(false);
  useEffect(() => {
    if (hasSentFirst.current) return;
    // Set before the request starts, so a run of the effect during the request stops above. A
    // failure doesn't reset it: from then on, a new code takes a press on the resend button.
    hasSentFirst.current = true;
    void sendFirstCode.current();
  }, [sendFirstCode]);

  async function resend(): Promise<void> {
    trackInteraction(VERIFICATION_ITEM.emailResend);
    const result = await sendCode();
    if (result.kind === 'already-verified') onVerified();
    // Unlike a failed first send, this leaves the field's error and the instruction as they were,
    // since an earlier code may still be in the viewer's mail.
    if (result.kind === 'failed') addSnackbar({ message: result.message, type: 'error' });
    if (result.kind !== 'ok') return;
    setError(null);
    setHasCode(true);
    addSnackbar({ message: formatMessage(codeMessages.sent), type: 'info' });
  }

  async function submit(code: string): Promise<void> {
    trackInteraction(VERIFICATION_ITEM.emailSubmit);
    const result = await submitCode(code);
    if (result.kind === 'ok') onVerified();
    // The typed digits stay in the field, so the viewer can correct one instead of starting over.
    if (result.kind === 'failed') setError(result.message);
  }

  const sentTo = email ? formatMessage(messages.sentTo, { email }) : formatMessage(messages.sent);
  return (
    <VerificationSheet {...props} title={formatMessage(messages.title)} testID="email-verification-sheet">
      <CodeStep
        code={typedCode}
        instruction={hasCode ? sentTo : null}
        error={error}
        isPending={isSending || isSubmitting}
        onFocus={() => trackInteraction(VERIFICATION_ITEM.emailCodeField)}
        onEdit={(digits) => {
          setTypedCode(digits);
          // The error was about the digits before this edit.
          setError(null);
        }}
        onSubmit={submit}
        onResend={resend}
      />
    </VerificationSheet>
  );
}
