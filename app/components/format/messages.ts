import type { MessageDescriptor } from 'react-intl';

/** Declares texts for viewers. Replaces react-intl's, which wants every placeholder's type spelled out. */
export const defineMessages = <Name extends string>(
  messages: Record<Name, MessageDescriptor>,
): Readonly<Record<Name, MessageDescriptor>> => messages;
