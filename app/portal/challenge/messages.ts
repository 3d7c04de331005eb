import { defineMessages } from '#app/components';

export const messages = defineMessages({
  dialogLabel: { id: 'wTgUfa', defaultMessage: 'Verification' },
  sudoWebviewLabel: { id: '1Fj+mS', defaultMessage: 'Confirm your password' },
  close: { id: 'DpFugL', defaultMessage: 'Close' },
  outrightDeny: { id: 'z16UE7', defaultMessage: 'An error occurred while trying to perform the action' },
  reauthUnsupported: {
    id: 'DDLvTy',
    defaultMessage: 'Verification could not be completed. Please try again later.',
  },
});
