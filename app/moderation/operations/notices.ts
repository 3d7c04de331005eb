import { formatDuration } from '#app/components';
import { type Formatter, loginNotice, plainNotice } from './texts';

// Notices for a moderator's action that succeeded. Why one failed: `refusals`.

export const banSuccess = loginNotice({
  id: 'Moderation.banned',
  defaultMessage: '{login} has been banned from chat.',
});

export const timeoutSuccess = (intl: Formatter, login: string, seconds: number): string =>
  intl.formatMessage(
    { id: 'Moderation.timedOut', defaultMessage: '{login} has been timed out for {duration}.' },
    { login, duration: formatDuration(intl, seconds) },
  );

export const deleteGenericError = plainNotice({
  id: 'Moderation.deleteFailed',
  defaultMessage: 'Unable to delete message.',
});

export const unbanSuccess = loginNotice({
  id: 'Moderation.unbanned',
  defaultMessage: '{login} is no longer banned from chat.',
});

export const untimeoutSuccess = loginNotice({
  id: 'Moderation.untimedOut',
  defaultMessage: '{login} is no longer timed out.',
});
