import { Children, type ReactNode } from 'react';
import { CoreText, FSI, PDI, pinToLayoutDirection } from '#app/components';
import { safeName } from '../model/untrusted-text';

// Names may be written the other way round. Alone they are laid out by themselves, and the sentence keeps its way
// even when it begins with one.

export const isolated = (chunks: ReactNode) => (
  <>
    {FSI}
    {Children.map(chunks, (chunk) => (typeof chunk === 'string' ? safeName(chunk) : chunk))}
    {PDI}
  </>
);

/** For the `<strong>` of a message. */
export const strong = (chunks: ReactNode) => <CoreText bold>{isolated(chunks)}</CoreText>;

export const Sentence = ({ children }: { children?: ReactNode }) => (
  <>
    {pinToLayoutDirection('')}
    {children}
  </>
);

const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufefc]/;
export const isWrittenRightToLeft = (name: string): boolean => RIGHT_TO_LEFT.test(name);
