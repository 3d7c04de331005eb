import { defineMessages } from 'react-intl';

export const messages = defineMessages({
  close: { id: 'Components.close', defaultMessage: 'Close' },
  cancel: { id: 'Components.cancel', defaultMessage: 'Cancel' },
  confirm: { id: 'Components.confirm', defaultMessage: 'Confirm' },
  menu: { id: 'Components.menu', defaultMessage: 'Menu' },
});
