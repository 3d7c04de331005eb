import { defineMessages } from '#app/components';

export const messages = defineMessages({
  title: { id: 'ChatSettings.title', defaultMessage: 'Chat Settings' },
});
