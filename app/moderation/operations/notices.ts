import { formatDuration } from '#app/components';
import { type Formatter, loginNotice, plainNotice } from './texts';

// Notices for a moderator's action that succeeded, or failed without a code.

export const banSuccess = loginNotice({
  id: 'Moderation.banned',
  defaultMessage: '{login} has been banned from chat.',
});
export const banGenericError = plainNotice({
  id: 'Moderation.banFailed',
  defaultMessage: 'Unable to ban user.',
});

export const timeoutSuccess = (intl: Formatter, login: string, seconds: number): string =>
  intl.formatMessage(
    { id: 'Moderation.timedOut', defaultMessage: '{login} has been timed out for {duration}.' },
    { login, duration: formatDuration(intl, seconds) },
  );
export const timeoutGenericError = plainNotice({
  id: 'Moderation.timeoutFailed',
  defaultMessage: 'Unable to timeout user.',
});

export const deleteGenericError = plainNotice({
  id: 'Moderation.deleteFailed',
  defaultMessage: 'Unable to delete message.',
});

export const unbanSuccess = loginNotice({
  id: 'Moderation.unbanned',
  defaultMessage: '{login} is no longer banned from chat.',
});
export const unbanGenericError = plainNotice({
  id: 'Moderation.unbanFailed',
  defaultMessage: 'Unable to unban user.',
});

export const untimeoutSuccess = loginNotice({
  id: 'Moderation.untimedOut',
  defaultMessage: '{login} is no longer timed out.',
});
export const untimeoutGenericError = plainNotice({
  id: 'Moderation.untimeoutFailed',
  defaultMessage: 'Unable to untimeout user.',
});
