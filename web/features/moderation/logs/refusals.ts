/*
 * Turns the service's code for a refused ban, timeout or deletion into a sentence for the
 * moderator, with a general one for codes it doesn't list.
 */
import { formatMessage } from '#web/platform';

const OWNER = { _: 'ModLogs' };

/** Why a ban, a timeout or a deletion didn't happen. Without a code the request itself failed. */
export function describeRefusal(code?: string | null): string {
  switch (code) {
    case 'FORBIDDEN':
      return formatMessage("You don't have permission to do that.", OWNER);
    case 'TARGET_IS_SELF':
      return formatMessage("You can't do that to yourself.", OWNER);
    case 'TARGET_IS_BROADCASTER':
      return formatMessage("You can't do that to the broadcaster.", OWNER);
    // Two codes stand for the same refusal and share one text.
    case 'TARGET_IS_MOD':
    case 'TARGET_IS_MODERATOR':
      return formatMessage("You can't do that to another moderator.", OWNER);
    case 'TARGET_ALREADY_BANNED':
      return formatMessage('This user is already banned.', OWNER);
    case 'TARGET_NOT_FOUND':
      return formatMessage('This account no longer exists.', OWNER);
    // Null and undefined land here too, so callers can pass on `result?.error?.code` without
    // checking it.
    default:
      return formatMessage("That didn't work. Please try again.", OWNER);
  }
}
