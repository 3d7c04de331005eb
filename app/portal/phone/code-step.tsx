import { useIntl } from 'react-intl';
import { Button, CoreText, defineMessages, TextField } from '#app/components';
import { OTP_LENGTH, sanitizeOtp } from './model';

export const codeMessages = defineMessages({
  code: { id: 'Verification.code', defaultMessage: '{length}-digit code' },
  submit: { id: 'Verification.submit', defaultMessage: 'Submit' },
  resend: { id: 'Verification.resend', defaultMessage: 'Resend Code' },
  sent: { id: 'Verification.sent', defaultMessage: 'Sent' },
});

interface CodeStepProps {
  /** The digits so far. The sheet's owner holds them: its window ends while the player is small. */
  code: string;
  /** Says where the code went. Null if it couldn't be sent. */
  instruction: string | null;
  error: string | null;
  isPending: boolean;
  onFocus(): void;
  onEdit(code: string): void;
  onSubmit(code: string): void;
  onResend(): void;
}

/** The step in which the viewer types the code that they received. */
export function CodeStep({
  code,
  instruction,
  error,
  isPending,
  onFocus,
  onEdit,
  onSubmit,
  onResend,
}: CodeStepProps) {
  const { formatMessage } = useIntl();
  const label = formatMessage(codeMessages.code, { length: OTP_LENGTH });
  const canSubmit = code.length === OTP_LENGTH && !isPending;
  const submit = () => void (canSubmit && onSubmit(code));
  return (
    <>
      {instruction && <CoreText color="alt">{instruction}</CoreText>}
      {/* No maxLength: it would cut a pasted code before its separators are removed. */}
      <TextField
        value={code}
        onChangeText={(text) => onEdit(sanitizeOtp(text))}
        onFocus={onFocus}
        onSubmitEditing={submit}
        inputMode="numeric"
        autoComplete="one-time-code"
        placeholder={label}
        accessibilityLabel={label}
        error={error}
        testID="verification-code"
      />
      <Button fullWidth disabled={!canSubmit} onPress={submit} testID="verification-submit">
        {formatMessage(codeMessages.submit)}
      </Button>
      <Button fullWidth variant="text" disabled={isPending} onPress={onResend} testID="verification-resend">
        {formatMessage(codeMessages.resend)}
      </Button>
    </>
  );
}
