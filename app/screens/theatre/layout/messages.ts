import type { MessageDescriptor } from 'react-intl';

export const messages = {
  toOverlay: { id: 'P8I4o9', defaultMessage: 'Changed to Chat Overlay' },
  toNoChat: { id: '+cdNJT', defaultMessage: 'Changed to No Chat' },
  toColumn: { id: 'aj6CFC', defaultMessage: 'Changed to Column Chat' },
  nextMode: { id: 'I2EJeQ', defaultMessage: 'Next Mode' },
} satisfies Record<string, MessageDescriptor>;
