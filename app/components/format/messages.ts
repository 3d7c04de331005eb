import type { MessageDescriptor } from 'react-intl';

type Message = MessageDescriptor & { defaultMessage: string };

/** Declares texts for viewers. Replaces react-intl's, which wants every placeholder's type spelled out. */
export const defineMessages = <Name extends string>(
  messages: Record<Name, Message>,
): Readonly<Record<Name, Message>> => messages;
