import type { MessageDescriptor } from 'react-intl';

/** The library's own wants the type of every value listed beside the text that names it. */
export const defineMessages = <Name extends string>(
  messages: Record<Name, MessageDescriptor>,
): Readonly<Record<Name, MessageDescriptor>> => messages;
