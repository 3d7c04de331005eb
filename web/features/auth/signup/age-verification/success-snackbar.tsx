import { SnackbarItem } from '#web/core-ui/notices';
import { formatMessage } from '#web/platform';

export default function AgeVerificationSuccessSnackbar({ id }: { id: string }) {
  return (
    <SnackbarItem
      id={id}
      type="success"
      message={formatMessage('Your age is confirmed.', { _: 'AgeVerification' })}
    />
  );
}
