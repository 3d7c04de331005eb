import { defineMessages } from '#app/components';

export const unbanRequestsDisabledMessages = defineMessages({
  requestsDisabled: {
    id: 'UnbanRequest.disabled',
    defaultMessage: 'This channel is not currently accepting unban requests.',
  },
});

export const unbanRequestUndoMessages = defineMessages({
  submitted: { id: 'UnbanRequest.submitted', defaultMessage: 'Your unban request will be reviewed.' },
  undo: { id: 'UnbanRequest.undo', defaultMessage: 'Undo' },
  cancelFailed: { id: 'UnbanRequest.cancelFailed', defaultMessage: 'Unable to cancel unban request.' },
});

/** The labels of the buttons that open a view of the ban's sheet. */
export const banViewLabels = defineMessages({
  info: { id: 'BannedCover.details', defaultMessage: 'View Details' },
  form: { id: 'BannedCover.request', defaultMessage: 'Request Unban' },
  modNote: { id: 'BannedCover.note', defaultMessage: 'View Moderator Note' },
});
