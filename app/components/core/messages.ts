import { defineMessages } from 'react-intl';

export const messages = defineMessages({
  loading: { id: 'Components.loading', defaultMessage: 'Loading' },
});
