/*
 * Draws a label row, the control and a hint, and ties them together by ids derived from one base
 * id. The ids, the status and a callback go down through the context. The control reports its
 * value through that callback, which sets the count shown beside the label.
 */
import { type ReactNode, useId, useMemo, useState } from 'react';
import { formatMessage, formatNumber } from '#web/platform';
import { HiddenText, LayoutBox, type LayoutProps, TextElement } from '../layout';
import { FormGroupContext, type FormGroupValue } from './form-group-context';
import { FormHintComponent } from './form-hint';

export interface FormGroupProps
  extends LayoutProps,
    Pick<FormGroupValue, 'id' | 'invalid' | 'required' | 'status' | 'showCharacterCount'> {
  label: ReactNode;
  /** A text under the control, in the colour of `status`. Screen readers announce a new one. */
  hint?: ReactNode;
  /** How many lines to keep free for the hint, so that one that appears moves nothing below it. */
  hintLines?: number;
  children?: ReactNode;
}

/** In rem. */
const HINT_LINE_HEIGHT = 2.1;

/**
 * Draws the count twice: a short form such as "3/9", hidden from screen readers, and a full
 * sentence under the `id` that the control's description refers to. The colour changes on reaching
 * the limit: at 9 of 9, not at 8.
 */
function CharacterCount({ id, count, limit }: { id: string; count: number; limit: number | undefined }) {
  const owner = { _: 'FormGroup' };
  return (
    <TextElement
      flexShrink={0}
      fontSize="font-size-7"
      color={limit !== undefined && count >= limit ? 'warn' : 'alt-2'}
      style={{ fontVariantNumeric: 'tabular-nums' }}
    >
      <span aria-hidden>
        {formatNumber(count)}
        {limit !== undefined && `/${formatNumber(limit)}`}
      </span>
      <HiddenText id={id}>
        {limit === undefined
          ? formatMessage('{count, plural, one {# character} other {# characters}}', { count }, owner)
          : formatMessage('{count, number} of {limit, number} characters', { count, limit }, owner)}
      </HiddenText>
    </TextElement>
  );
}

/** One labelled field: ties a label, a hint and a character count to the `Input`, `TextArea` or `Select` inside. */
export function FormGroup({
  id: givenId,
  label,
  hint,
  hintLines = 0,
  invalid,
  required,
  status,
  showCharacterCount,
  children,
  ...layout
}: FormGroupProps) {
  const generatedId = useId();
  const id = givenId ?? generatedId;
  const [count, setCount] = useState(0);
  const counts = Boolean(showCharacterCount);
  const limit = typeof showCharacterCount === 'object' ? showCharacterCount.maxLength : undefined;
  // Names just the elements that are rendered: "x-hint x-count" for the id "x" with both, an empty
  // string with neither.
  const describedBy = [hint && `${id}-hint`, counts && `${id}-count`].filter(Boolean).join(' ');

  // Typing changes `count` and renders the group again, but must not renew this value: a new
  // `setCurrentValue` makes the effect in `useTextField` report again. That is why the memo
  // depends on the number `limit` and not on `showCharacterCount`, which is a new object on each
  // render if written inline.
  const group = useMemo<FormGroupValue>(
    () => ({
      id,
      labelledBy: `${id}-label`,
      describedBy,
      invalid,
      required,
      status,
      showCharacterCount: limit === undefined ? counts : { maxLength: limit },
      // In UTF-16 units, as the browser counts for `maxLength`.
      setCurrentValue: counts ? (value) => setCount(String(value ?? '').length) : undefined,
    }),
    [id, describedBy, invalid, required, status, counts, limit],
  );

  // The `aria-live` box stays in the page without a hint, because screen readers announce changes
  // inside a region they already know. Two `hintLines` reserve 2 * 2.1 = 4.2rem.
  return (
    <LayoutBox className="vx-form-group" position="relative" {...layout}>
      <LayoutBox
        display="flex"
        alignItems="baseline"
        justifyContent="space-between"
        gap={1}
        margin={{ bottom: 0.75 }}
      >
        <TextElement
          as="label"
          id={`${id}-label`}
          htmlFor={id}
          minWidth={0}
          fontSize="font-size-5"
          fontWeight="semibold"
        >
          {label}
        </TextElement>
        {counts && <CharacterCount id={`${id}-count`} count={count} limit={limit} />}
      </LayoutBox>
      <FormGroupContext value={group}>{children}</FormGroupContext>
      <LayoutBox
        aria-live="polite"
        margin={{ top: hint || hintLines ? 0.75 : 0 }}
        style={hintLines ? { minBlockSize: `${hintLines * HINT_LINE_HEIGHT}rem` } : undefined}
      >
        {hint && <FormHintComponent id={`${id}-hint`} hint={hint} status={status} />}
      </LayoutBox>
    </LayoutBox>
  );
}
