import { defineMessages } from '../format';

export const messages = defineMessages({
  back: { id: 'Sheet.back', defaultMessage: 'Back' },
  cancel: { id: 'Components.cancel', defaultMessage: 'Cancel' },
  close: { id: '9Ujsru', defaultMessage: 'Close' },
  confirm: { id: 'Components.confirm', defaultMessage: 'Confirm' },
  panel: { id: 'Components.panel', defaultMessage: 'Panel' },
});
