/*
 * Renders the form controls into a test DOM and checks what a user or a screen reader meets there:
 * roles, names, descriptions, attributes and the calls to handlers. The first block runs the same
 * tests for `Input` and `TextArea`, since both must follow the group alike. The tests after it
 * cover what is particular to one control.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { type ComponentProps, createRef } from 'react';
import { describe, expect, it, vi } from 'vitest';
import { SourceIconCopy } from '../icons';
import {
  ComboInput,
  FormGroup,
  Input,
  LabeledControlRow,
  RangeInput,
  SearchInput,
  Select,
  TextArea,
} from '.';
import type { FieldStatusProps } from './form-group-context';

type GroupProps = Partial<ComponentProps<typeof FormGroup>>;

/**
 * Finds an input as well as a textarea, and throws unless there is exactly one. It is a function
 * because the field exists only after a render.
 */
const field = () => screen.getByRole<HTMLInputElement>('textbox');

describe.each([
  ['Input', Input],
  ['TextArea', TextArea],
])('%s in a FormGroup', (_, Field) => {
  it('is labelled, described and required by the group', () => {
    render(
      <FormGroup label="Code" hint="Six digits" required>
        <Field />
      </FormGroup>,
    );
    expect(screen.getByRole('textbox', { name: 'Code', description: 'Six digits' })).toHaveProperty(
      'required',
      true,
    );
  });

  // The field's own `maxLength` beats the group's limit, and plain `true` counts without setting a
  // limit.
  it.each<[GroupProps['showCharacterCount'], number | undefined, string | null]>([
    [{ maxLength: 9 }, undefined, '9'],
    [{ maxLength: 9 }, 4, '4'],
    [true, undefined, null],
  ])('with count %j and maxLength %s has the limit %s', (count, maxLength, limit) => {
    render(
      <FormGroup label="Name" showCharacterCount={count}>
        <Field maxLength={maxLength} />
      </FormGroup>,
    );
    expect(field().getAttribute('maxlength')).toBe(limit);
  });

  // The columns are the group's props, the field's props, the error class and `aria-invalid`. A
  // field's own status replaces the group's, so 'success' clears both signs. In the last row they
  // part: `error` sets the look, but the group's `invalid: false` decides the attribute.
  it.each<[GroupProps, FieldStatusProps, boolean, boolean]>([
    [{}, {}, false, false],
    [{}, { status: 'error' }, true, true],
    [{ status: 'error' }, {}, true, true],
    [{ status: 'error' }, { status: 'success' }, false, false],
    [{ invalid: false }, { error: true }, true, false],
  ])('with group %j and own %j: error look %s, aria-invalid %s', (group, own, hasErrorClass, invalid) => {
    render(
      <FormGroup label="Name" {...group}>
        <Field {...own} />
      </FormGroup>,
    );
    expect(field().className.includes('--error')).toBe(hasErrorClass);
    expect(field().getAttribute('aria-invalid')).toBe(String(invalid));
  });

  // The second render reports 'abc', which makes 3. The change event then reaches just the owner's
  // handler, which does nothing, so the 7 letters of 'refused' are not counted.
  it('counts the value of a controlled field, not an edit that its owner refuses', () => {
    const group = (value: string) => (
      <FormGroup label="Name" showCharacterCount={{ maxLength: 9 }}>
        <Field value={value} onChange={() => {}} />
      </FormGroup>
    );
    render(group('ab')).rerender(group('abc'));
    fireEvent.change(field(), { target: { value: 'refused' } });
    expect(screen.getByRole('textbox', { description: '3 of 9 characters' })).toBeTruthy();
  });

  // The count of 1 comes from the effect that reports `defaultValue`, the count of 4 from the
  // change event. That event must also reach the owner's `onChange`, once.
  it('counts what is typed into an uncontrolled field', () => {
    const onChange = vi.fn();
    render(
      <FormGroup label="Name" showCharacterCount>
        <Field defaultValue="a" onChange={onChange} />
      </FormGroup>,
    );
    expect(screen.getByText('1 character')).toBeTruthy();
    fireEvent.change(field(), { target: { value: 'abcd' } });
    expect(screen.getByText('4 characters')).toBeTruthy();
    expect(onChange).toHaveBeenCalledOnce();
  });
});

it('Input selects its text before it calls onFocus, and turns corrections off by default', () => {
  // Starts as null, so that the test fails if `onFocus` is never called. With all of "orla"
  // selected the handler reads 4 - 0 = 4.
  let selected: number | null = null;
  render(
    <Input
      defaultValue="orla"
      onFocusSelectContent
      onFocus={({ target }) => {
        selected = Number(target.selectionEnd) - Number(target.selectionStart);
      }}
    />,
  );
  fireEvent.focus(field());
  expect(selected).toBe(4);
  expect(['autocapitalize', 'autocorrect'].map((name) => field().getAttribute(name))).toEqual(['off', 'off']);
});

it('SearchInput labels itself without an id', () => {
  render(<SearchInput />);
  expect(screen.getByRole('searchbox', { name: 'Search' }).getAttribute('autocomplete')).toBe('off');
});

// `size` here names a look. It must not reach the native select, where the attribute is a number
// of rows.
it("Select takes the group's label and reports its own error", () => {
  render(
    <FormGroup label="Country">
      <Select error size="large" />
    </FormGroup>,
  );
  const select = screen.getByRole('combobox', { name: 'Country' });
  expect([select.getAttribute('aria-invalid'), select.getAttribute('size')]).toEqual(['true', null]);
});

it('ComboInput gives its ref to the input and its buttonProps to the button', () => {
  const [ref, onClick] = [createRef<HTMLInputElement>(), vi.fn()];
  render(
    <ComboInput ref={ref} size="small" buttonProps={{ icon: SourceIconCopy, type: 'secondary', onClick }} />,
  );
  const button = screen.getByRole('button');
  fireEvent.click(button);
  expect(ref.current).toBe(field());
  expect(onClick).toHaveBeenCalledOnce();
  expect(button.matches('[type=button].vx-combo-input__button-icon.vx-combo-input__button-icon--small')).toBe(
    true,
  );
});

// The name is matched by its start, which leaves room for the hint to be part of it.
it.each([
  ['checkbox', 'checkbox'],
  ['radio', 'radio'],
  ['toggle', 'switch'],
] as const)('LabeledControlRow: pressing the hint checks the %s', (type, role) => {
  const onChange = vi.fn();
  render(
    <LabeledControlRow type={type} hint="Hint" onChange={onChange}>
      Label
    </LabeledControlRow>,
  );
  fireEvent.click(screen.getByText('Hint'));
  expect(screen.getByRole(role, { name: /^Label/, checked: true })).toBeTruthy();
  expect(onChange).toHaveBeenCalledOnce();
});

// A drag to 4 moves the uncontrolled slider to (4 - 1) / (5 - 1) = 0.75. The controlled one stays
// at its owner's 2, which is (2 - 1) / 4 = 0.25.
it.each([
  [{ defaultValue: 2 }, '0.75'],
  [{ value: '2' }, '0.25'],
])('RangeInput with %j is filled to %s after a drag to 4', (props, share) => {
  render(<RangeInput min={1} max={5} {...props} />);
  fireEvent.change(screen.getByRole('slider'), { target: { value: '4' } });
  expect(screen.getByRole('slider').style.getPropertyValue('--range-share')).toBe(share);
});
