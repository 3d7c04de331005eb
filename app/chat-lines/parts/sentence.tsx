import { Children, type ReactNode } from 'react';
import { CoreText, FSI, PDI, pinToLayoutDirection } from '#app/components';
import { safeName } from '../model/untrusted-text';

/** Wraps a name in bidi isolates, so that a right-to-left name can't change the sentence's direction. */
export const isolated = (chunks: ReactNode) => (
  <>
    {FSI}
    {Children.map(chunks, (chunk) => (typeof chunk === 'string' ? safeName(chunk) : chunk))}
    {PDI}
  </>
);

/** Renders the `<strong>` tag of a formatted message. */
export const strong = (chunks: ReactNode) => <CoreText bold>{isolated(chunks)}</CoreText>;

export const Sentence = ({ children }: { children?: ReactNode }) => (
  <>
    {pinToLayoutDirection('')}
    {children}
  </>
);

const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufefc]/;
export const isWrittenRightToLeft = (name: string): boolean => RIGHT_TO_LEFT.test(name);
