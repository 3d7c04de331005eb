/*
 * Passes what a form group knows about its field down to the control inside, and the control's
 * value back up. The group fills `FormGroupContext`; `useFieldAttributes` merges it with the
 * control's own props into an id and ARIA attributes, and `useTextField` adds the status, the
 * length limit and the report of the value. Outside a group the context is an empty object, so the
 * same hooks then use the control's own props.
 */
import { type ChangeEvent, type ChangeEventHandler, createContext, use, useEffect } from 'react';

export type FieldStatus = 'success' | 'warning' | 'error';
export type FieldValue = string | number | readonly string[] | undefined;

export interface FormGroupValue {
  /** The id that the group's control must carry. */
  id?: string;
  /**
   * Ids separated by spaces. They follow the control's own, and an empty string adds nothing.
   */
  describedBy?: string;
  labelledBy?: string;
  invalid?: boolean;
  required?: boolean;
  status?: FieldStatus;
  showCharacterCount?: boolean | { maxLength: number };
  setCurrentValue?: (value: FieldValue) => void;
}

export const FormGroupContext = createContext<FormGroupValue>({});

interface OwnFacts {
  id?: string;
  required?: boolean;
  'aria-describedby'?: string;
  'aria-labelledby'?: string;
  'aria-invalid'?: boolean | 'true' | 'false' | 'grammar' | 'spelling';
}

/** The attributes of a control, from its own props and the enclosing group. */
export function useFieldAttributes(own: OwnFacts, hasError: boolean | undefined) {
  const group = use(FormGroupContext);
  // Here the control wins, so `required={false}` opts out of a required group. For the id, the
  // label and `invalid` the group wins.
  const required = own.required ?? group.required;
  return {
    id: group.id ?? own.id,
    required,
    'aria-required': required,
    'aria-describedby': [own['aria-describedby'], group.describedBy].filter(Boolean).join(' ') || undefined,
    'aria-labelledby': group.labelledBy ?? own['aria-labelledby'],
    'aria-invalid': group.invalid ?? own['aria-invalid'] ?? hasError,
  };
}

export interface FieldStatusProps {
  error?: boolean;
  status?: FieldStatus;
}

interface OwnTextFacts<Element> extends OwnFacts, FieldStatusProps {
  value?: FieldValue;
  defaultValue?: FieldValue;
  maxLength?: number;
  onChange?: ChangeEventHandler<Element>;
}

/** The status and attributes of a text control. Keeps the group's character count up to date. */
export function useTextField<Element extends HTMLInputElement | HTMLTextAreaElement>(
  own: OwnTextFacts<Element>,
) {
  const { status: groupStatus, showCharacterCount, setCurrentValue } = use(FormGroupContext);
  const status = own.error ? 'error' : (own.status ?? groupStatus);
  const attributes = useFieldAttributes(own, status === 'error');

  const value = own.value ?? own.defaultValue;
  // Gives the group its first count after mounting, and for a controlled field the new count when
  // the owner changes `value`.
  useEffect(() => {
    setCurrentValue?.(value);
  }, [setCurrentValue, value]);

  // An uncontrolled field's value shows only in its events.
  function reportChange(event: ChangeEvent<Element, Element>) {
    setCurrentValue?.(event.target.value);
    own.onChange?.(event);
  }

  // With `true` the group counts without a limit. The control's own `maxLength` goes before this
  // one.
  const groupLimit = typeof showCharacterCount === 'object' ? showCharacterCount.maxLength : undefined;
  return {
    status,
    attributes: {
      ...attributes,
      maxLength: own.maxLength ?? groupLimit,
      onChange: own.value === undefined ? reportChange : own.onChange,
    },
  };
}
