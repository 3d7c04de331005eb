import { defineMessages } from 'react-intl';

export const messages = defineMessages({
  close: { id: 'Components.close', defaultMessage: 'Close' },
  panel: { id: 'Components.panel', defaultMessage: 'Panel' },
});
