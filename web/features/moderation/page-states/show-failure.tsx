import { SnackbarItem, snackbarQueue } from '#web/core-ui/notices';

/** Tells the moderator in a snackbar that an action has failed. */
export function showFailure(message: string): void {
  snackbarQueue.addSnackbarToQueue(<SnackbarItem id={`failure-${message}`} type="error" message={message} />);
}
