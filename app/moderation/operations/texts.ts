import type { IntlShape, MessageDescriptor } from 'react-intl';

export type Formatter = Pick<IntlShape, 'formatMessage' | 'locale'>;
/** The service's reason for a refusal. */
export type Code = string | null | undefined;

/** The value for a code. Only own properties count, because codes come from outside. */
export const ofCode = <Value>(values: Readonly<Record<string, Value>>, code: Code): Value | undefined =>
  code && Object.hasOwn(values, code) ? values[code] : undefined;

export const plainNotice = (message: MessageDescriptor) => (intl: Formatter) => intl.formatMessage(message);

export const loginNotice = (message: MessageDescriptor) => (intl: Formatter, login: string) =>
  intl.formatMessage(message, { login });

/** Maps a refusal code to its notice; `other` covers unknown codes. */
export const refusalNotice =
  (messages: Readonly<Record<string, MessageDescriptor>>, other: MessageDescriptor) =>
  (intl: Formatter, login: string, code: Code): string =>
    intl.formatMessage(ofCode(messages, code) ?? other, { login });
