/*
 * Renders the buttons into a DOM and checks what a user or a form would meet: text, attributes,
 * focus, clicks and inline styles. Several cases guard an order that the components depend on,
 * such as which prop of `Button` wins or whether the caller's props beat the defaults. Others
 * check that props meant for the components do not end up as HTML attributes.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { createRef, type SyntheticEvent } from 'react';
import { expect, it, vi } from 'vitest';
import { SourceIconGift } from '../icons';
import { ThemeScope } from '../theme';
import {
  Button,
  type ButtonProps,
  CoreLink,
  SaveButton,
  SaveButtonStatus,
  SplitButtonComponent,
  UtilityButton,
} from '.';

/**
 * Throws when there is no button or more than one, so it suits only tests that render a single
 * button.
 */
const button = () => screen.getByRole<HTMLButtonElement>('button');

// The last column is the label plus what the chosen component adds. Success gives 'GoDone' because
// the covered label stays in the DOM, followed by the hidden text of the check.
it.each<[string, ButtonProps, string]>([
  ['a price over a state', { purchase: '$5', state: 'loading' }, 'Go$5'],
  ['a price of 0', { purchase: 0 }, 'Go0'],
  ['a status alert over a state', { statusAlertText: '3', state: 'loading' }, 'Go3'],
  ['success', { state: 'success' }, 'GoDone'],
  ['an empty state', { state: undefined }, 'Go'],
])('Button shows %s, with its ref and without stray attributes', (_, props, text) => {
  const ref = createRef<HTMLButtonElement>();
  render(
    <Button {...props} ref={ref} icon={SourceIconGift} variant="alert" size="small" fullWidth>
      Go
    </Button>,
  );
  expect(ref.current?.textContent).toBe(text);
  // An exact list, so a prop such as `icon`, `purchase` or `fullWidth` that slips through to the
  // element fails the test.
  expect(ref.current?.getAttributeNames().sort()).toEqual(['class', 'type']);
});

it('a loading Button keeps the focus, takes no second press and submits no form', () => {
  const onClick = vi.fn();
  // Cancels the event so that the test environment does not go on to submit the form.
  const onSubmit = vi.fn((event: SyntheticEvent) => event.preventDefault());
  const form = (state: ButtonProps['state']) => (
    <form onSubmit={onSubmit}>
      <Button type="submit" state={state} onClick={onClick}>
        Send
      </Button>
    </form>
  );
  // The state is passed as undefined, not left out, so the rerender keeps the button that has the
  // focus.
  const { rerender } = render(form(undefined));
  button().focus();
  fireEvent.click(button());
  rerender(form('loading'));
  fireEvent.click(button());

  // Both counts come from the click before loading; the second click reaches neither handler.
  expect([onClick.mock.calls.length, onSubmit.mock.calls.length]).toEqual([1, 1]);
  // The name is still 'Send' because the label stays in place and the spinner is hidden from
  // assistive technology.
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Send', busy: true }));
});

// The columns after the status are text, disabled and busy. Working is busy yet not disabled,
// since a disabled button would lose the focus.
it.each([
  ['NoChanges', 'Save', true, false],
  ['DirtyChanges', 'Save', false, false],
  ['Working', 'Save', false, true],
  ['Success', 'SaveDone', false, false],
  ['Error', 'Error', false, false],
] as const)('SaveButton with status %s', (status, text, disabled, busy) => {
  render(<SaveButton status={SaveButtonStatus[status]} />);
  expect(screen.getByRole('button', { busy })).toMatchObject({ textContent: text, disabled });
});

// NoChanges disables the button by itself, so `disabled={false}` shows that the caller's props are
// spread last.
it("SaveButton lets the caller's label and props win", () => {
  render(
    <SaveButton status={SaveButtonStatus.NoChanges} disabled={false}>
      Apply
    </SaveButton>,
  );
  expect(button()).toMatchObject({ textContent: 'Apply', disabled: false });
});

it('UtilityButton has its own colours only while enabled', () => {
  const background = () => button().style.getPropertyValue('--button-background');
  const { rerender } = render(<UtilityButton variant="destructive" />);
  expect(background()).toBe('var(--color-background-button-error)');
  rerender(<UtilityButton variant="destructive" disabled />);
  expect(background()).toBe('');
});

it('SplitButtonComponent keeps its halves apart, and its style props off the DOM', () => {
  const [onMain, onArrow] = [vi.fn(), vi.fn()];
  const { container } = render(
    <SplitButtonComponent
      type="secondary"
      margin="3px"
      onClick={onMain}
      dropdown={{ type: 'ArrowUp', onClick: onArrow, 'aria-expanded': true }}
    >
      Gift
    </SplitButtonComponent>,
  );
  // Finding the arrow by this name and its expanded state also proves that `dropdown` props reach
  // it without displacing its default label.
  fireEvent.click(screen.getByRole('button', { name: 'More options', expanded: true }));
  expect([onMain.mock.calls.length, onArrow.mock.calls.length]).toEqual([0, 1]);
  // The component's `type` is a variant here, so 'secondary' must not become the HTML type of
  // either half.
  expect(screen.getAllByRole('button').map((half) => half.getAttribute('type'))).toEqual([
    'button',
    'button',
  ]);
  expect(container.querySelector<HTMLElement>('.vx-split-button')?.style.margin).toBe('3px');
});

// In the dark theme the link adds the one scope itself; in the overlay theme it finds one around
// it and adds none.
it.each(['dark', 'overlay'] as const)(
  'an overlay CoreLink in the %s theme has one overlay scope',
  (theme) => {
    const { container } = render(
      <ThemeScope theme={theme}>
        <CoreLink variant="overlay" linkTo="/orla" />
      </ThemeScope>,
    );
    expect(container.querySelectorAll('.vx-root--theme-overlay')).toHaveLength(1);
  },
);
