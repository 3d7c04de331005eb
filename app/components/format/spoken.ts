import type { IntlShape } from 'react-intl';
import { defineMessages } from './messages';

const messages = defineMessages({
  // Said by a screen reader: a message, then the name of the button beside it, as in "Orla has been removed / Undo, button".
  withButton: { id: 'Spoken.withButton', defaultMessage: '{message}\n{button}, button' },
});

/** What a screen reader says when a message appears, with the name of the message's button. */
export const spokenWithButton = (
  { formatMessage }: IntlShape,
  message: string,
  button: string | undefined,
): string => (button ? formatMessage(messages.withButton, { message, button }) : message);
