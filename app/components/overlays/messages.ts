import { defineMessages } from '../format';

export const messages = defineMessages({
  cancel: { id: 'Components.cancel', defaultMessage: 'Cancel' },
  close: { id: 'Components.close', defaultMessage: 'Close' },
  confirm: { id: 'Components.confirm', defaultMessage: 'Confirm' },
  panel: { id: 'Components.panel', defaultMessage: 'Panel' },
});
