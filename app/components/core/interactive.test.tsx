/*
 * Checks the pressable components through the rendered DOM: the role and name they expose, how
 * they answer mouse and keyboard, and which backgrounds and opacities they end up with. Components
 * are rendered with `renderWithProviders` and then found by role, as a screen reader would find
 * them. Background checks turn the computed colour back into theme names with `backgroundOf`,
 * which reads the dark theme, so the rendered tree must use that theme as well. The hook for touch
 * areas has no view here and gets made-up layout events instead.
 */
import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import type { LayoutChangeEvent } from 'react-native';
import { describe, expect, it, vi } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { darkTheme } from '../theme';
import {
  Button,
  CoreInteractive,
  CoreLink,
  CoreText,
  IconButton,
  Interactable,
  type InteractableProps,
  MINIMUM_HIT_AREA,
  useMinimumHitArea,
  utilityButtonVariantFor,
} from '.';

const { colors } = darkTheme;

/** The style attribute's colour, in the notation of the theme. */
function backgroundOf(element: HTMLElement): string {
  // Setting a colour on an element and reading it back gives the browser's own notation, so that
  // theme values can be compared with the computed colour.
  const probe = document.createElement('i');
  const found = getComputedStyle(element).backgroundColor;
  const names = Object.entries(colors).filter(([, value]) => {
    probe.style.backgroundColor = value;
    return probe.style.backgroundColor === found;
  });
  // Several roles can share one colour, so every matching name is returned. A colour outside the
  // theme comes back as it was found, such as `rgb(18, 52, 86)`.
  return names.length ? names.map(([name]) => name).join(' ') : found;
}

/**
 * Sends no mouse up, so the control is left held down.
 */
function press(element: HTMLElement): void {
  fireEvent.mouseDown(element, { button: 0 });
}

describe('CoreInteractive', () => {
  it('is a button that reports its state', () => {
    renderWithProviders(
      <CoreInteractive disabled accessibilityState={{ selected: true }} accessibilityLabel="Mute" />,
    );
    const button = screen.getByRole('button', { name: 'Mute' });
    expect([button.ariaDisabled, button.getAttribute('aria-pressed')]).toEqual(['true', 'true']);
  });

  it('is named by a label that replaces its texts', () => {
    renderWithProviders(
      <CoreInteractive accessibilityLabel="Noor, 52 gifts" labelReplacesText>
        <CoreText>Noor</CoreText>
        <CoreText>52</CoreText>
      </CoreInteractive>,
    );
    // A browser's checkers reject an `aria-label` that leaves out visible text.
    expect(screen.getByRole('button', { name: 'Noor, 52 gifts' }).ariaLabel).toBeNull();
  });

  it('keeps its texts as its name when there is no label to replace them', () => {
    renderWithProviders(
      <CoreInteractive labelReplacesText>
        <CoreText>Noor</CoreText>
      </CoreInteractive>,
    );
    expect(screen.getByRole('button', { name: 'Noor' })).toBeTruthy();
  });

  it('lets the caller override the announced disabled state', () => {
    const onPress = vi.fn();
    renderWithProviders(
      <CoreInteractive disabled accessibilityState={{ disabled: false }} onPress={onPress} />,
    );
    const button = screen.getByRole('button');
    // The override changes only what is announced: the click must still be ignored.
    fireEvent.click(button);
    expect(button.getAttribute('aria-disabled')).toBeNull();
    expect(onPress).not.toHaveBeenCalled();
  });

  it('opens a link with the keyboard too', () => {
    const onPress = vi.fn();
    renderWithProviders(<CoreInteractive accessibilityRole="link" onPress={onPress} />);
    // Enter is pressed and released, and the two events together must count as one press.
    fireEvent.keyDown(screen.getByRole('link'), { key: 'Enter' });
    fireEvent.keyUp(screen.getByRole('link'), { key: 'Enter' });
    expect(onPress).toHaveBeenCalledOnce();
  });

  it('passes only the pressed state to its style, and forwards no unknown props', () => {
    const style = vi.fn(() => ({ opacity: 1 }));
    const onLongPress = vi.fn();
    // Spread from an object, a prop that the type may not declare still compiles.
    renderWithProviders(<CoreInteractive style={style} {...{ onLongPress }} />);
    press(screen.getByRole('button'));
    expect(style.mock.calls).toContainEqual([{ pressed: false }]);
    // Looks at the arguments of all calls, so an additional key beside `pressed` in any render
    // fails the test.
    expect(style.mock.calls.flat().every((state) => Object.keys(state).join() === 'pressed')).toBe(true);
    fireEvent.contextMenu(screen.getByRole('button'));
    expect(onLongPress).not.toHaveBeenCalled();
  });
});

describe('Interactable', () => {
  // What a browser computes for an element with no background, as for a flat row at rest.
  const TRANSPARENT = 'rgba(0, 0, 0, 0)';
  it.each<[string, InteractableProps, string]>([
    ['a row at rest', {}, TRANSPARENT],
    ['a selected row', { selected: true, suppressPressedBackground: true }, 'backgroundInteractableActive'],
    ['a raised row', { variant: 'elevated' }, 'backgroundElevation1'],
    ['a raised and selected row', { variant: 'elevated', selected: true }, 'backgroundElevation2'],
    [
      'a row with a style of its own',
      { selected: true, style: { backgroundColor: '#123456' } },
      'rgb(18, 52, 86)',
    ],
  ])('shows the state of %s by its background', (_, props, background) => {
    renderWithProviders(<Interactable {...props} />);
    // `toContain` rather than equality, because `backgroundOf` may return several names for one
    // colour.
    expect(backgroundOf(screen.getByRole('button'))).toContain(background);
  });

  it('is half transparent when disabled', () => {
    renderWithProviders(<Interactable disabled />);
    expect(getComputedStyle(screen.getByRole('button')).opacity).toBe('0.5');
  });
});

describe('Button and IconButton', () => {
  it('renders an icon component at the button’s size and colour', () => {
    const Icon = vi.fn(() => null);
    renderWithProviders(
      <Button icon={Icon} size="small" variant="alert">
        Report
      </Button>,
    );
    screen.getByRole('button', { name: 'Report' });
    // React passes a function component `undefined` as its second argument, and the mock records
    // that too.
    expect(Icon).toHaveBeenCalledWith({ size: 16, fillColor: colors.textButtonOnDestructive }, undefined);
  });

  it('does nothing while disabled', () => {
    const onPress = vi.fn();
    renderWithProviders(
      <>
        <Button disabled onPress={onPress}>
          Send
        </Button>
        <IconButton disabled onPress={onPress} accessibilityLabel="Close" icon={<CoreText>×</CoreText>} />
      </>,
    );
    for (const button of screen.getAllByRole('button')) fireEvent.click(button);
    expect(onPress).not.toHaveBeenCalled();
  });
});

it('utilityButtonVariantFor maps a status to its variant', () => {
  expect((['error', 'info', 'warning'] as const).map(utilityButtonVariantFor)).toEqual([
    'destructive',
    'info',
    'warning',
  ]);
});

it('CoreLink responds to press and keyboard, unless it is disabled', () => {
  const onPress = vi.fn();
  const { rerender } = renderWithProviders(<CoreLink onPress={onPress}>Terms</CoreLink>);
  const link = screen.getByRole('link', { name: 'Terms' });
  fireEvent.click(link);
  fireEvent.keyDown(link, { key: 'Enter' });
  // One from the click and one from Enter. The count must stay at two once the link is disabled.
  expect(onPress).toHaveBeenCalledTimes(2);
  rerender(
    <CoreLink onPress={onPress} disabled>
      Terms
    </CoreLink>,
  );
  fireEvent.click(link);
  fireEvent.keyDown(link, { key: 'Enter' });
  expect(onPress).toHaveBeenCalledTimes(2);
  expect([link.ariaDisabled, getComputedStyle(link).opacity]).toEqual(['true', '0.5']);
});

it('useMinimumHitArea enlarges a small touch area as far as its neighbours allow', () => {
  const measure = (width: number, height: number) =>
    ({ nativeEvent: { layout: { x: 0, y: 0, width, height } } }) as LayoutChangeEvent;
  const { result } = renderHook(() => useMinimumHitArea({ limits: { top: 0, bottom: 6 } }));
  // At 24 wide and high, each side lacks (44 - 24) / 2 = 10. The limits cut that to 0 at the top
  // and 6 at the bottom, while left and right get all 10.
  act(() => result.current.onLayout(measure(24, 24)));
  expect(result.current.hitSlop).toEqual({ top: 0, bottom: 6, left: 10, right: 10 });
  // At the minimum size nothing is missing, so even the sides without a limit get 0.
  act(() => result.current.onLayout(measure(MINIMUM_HIT_AREA, MINIMUM_HIT_AREA)));
  expect(result.current.hitSlop).toEqual({ top: 0, bottom: 0, left: 0, right: 0 });
});
