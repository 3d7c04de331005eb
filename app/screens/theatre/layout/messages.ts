import { defineMessages } from '#app/components/format';

export const messages = defineMessages({
  toOverlay: { id: 'P8I4o9', defaultMessage: 'Changed to Chat Overlay' },
  toNoChat: { id: '+cdNJT', defaultMessage: 'Changed to No Chat' },
  toColumn: { id: 'aj6CFC', defaultMessage: 'Changed to Column Chat' },
  nextMode: { id: 'I2EJeQ', defaultMessage: 'Next Mode' },
});
