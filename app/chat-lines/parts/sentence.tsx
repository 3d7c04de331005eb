import { Children, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { CoreText, FSI, LRM, PDI, pinToLayoutDirection, RLM } from '#app/components';
import { directionOf, isRightToLeft } from '#app/platform';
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

/** A sentence in its language's direction, which can differ from the layout's: a Hebrew phone shows English texts. */
export const Sentence = ({ children }: { children?: ReactNode }) => (
  <>
    {directionOf(useIntl().locale) === 'rtl' ? RLM : LRM}
    {children}
  </>
);

const COLON = `${PDI}: ${FSI}`;

/** "Name: text" in the layout's direction, whatever the two are written in. */
export const AuthoredText = ({ author, children }: { author: ReactNode; children: ReactNode }) => (
  <>
    {pinToLayoutDirection(FSI)}
    {author}
    {COLON}
    {children}
    {PDI}
  </>
);

const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufefc]/;
/** Whether a name needs bidi isolates beside a message: without them, the two could merge and swap places. */
export const needsIsolation = (name: string): boolean => isRightToLeft() || RIGHT_TO_LEFT.test(name);
