import { defineMessages } from '#app/components';

export const messages = defineMessages({
  heading: { id: 'RecapsCuration.confirmHeading', defaultMessage: 'Finish your Recap' },
  back: { id: 'RecapsCuration.confirmBack', defaultMessage: 'Back to clips' },
  summary: {
    id: 'RecapsCuration.confirmSummary',
    defaultMessage: '{count, plural, one {# clip} other {# clips}} · {duration}',
  },
  titleLabel: { id: 'RecapsCuration.titleLabel', defaultMessage: 'Recap title' },
  save: { id: 'RecapsCuration.save', defaultMessage: 'Save Recap' },
  saved: { id: 'RecapsCuration.saved', defaultMessage: 'Recap saved' },
  delete: { id: 'RecapsCuration.delete', defaultMessage: 'Delete Recap' },
  deleted: { id: 'RecapsCuration.deleted', defaultMessage: 'Recap deleted' },
  deleteTitle: { id: 'RecapsCuration.deleteTitle', defaultMessage: 'Delete this Recap?' },
  deleteBody: {
    id: 'RecapsCuration.deleteBody',
    defaultMessage: 'Your followers will no longer see it. Its clips stay on your channel.',
  },
  deleteAction: { id: 'RecapsCuration.deleteAction', defaultMessage: 'Delete' },
});
