/*
 * Renders icons through the app's providers and reads the attributes that reach the DOM, so the
 * checks cover both factories, the two-line layout glyphs and the direction switch. A test id goes
 * through an icon's props to its svg element, which is how `attributes` finds it.
 */
import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { isRightToLeft } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { darkTheme } from '../theme';
import {
  IconAngleLeft,
  IconAngleRight,
  IconFollowHollow,
  IconGift,
  IconLock,
  IconNavFollowing,
  LogicalIcon,
  RawIconClassicSplitView,
  RawIconGift,
} from '.';

/**
 * Values come back in the order of the names. A missing attribute gives null, and a missing or
 * repeated id throws.
 */
const attributes = (id: string, ...names: string[]) => {
  const element = screen.getByTestId(id);
  return names.map((name) => element.getAttribute(name));
};

it('an icon renders at its size and colour, by value or by name', () => {
  renderWithProviders(
    <>
      <IconGift size={16} fillColor="fillBrand" testID="named" />
      <IconGift size={16} fillColor="#123456" testID="plain" />
      <RawIconGift width="100%" height="100%" testID="raw" />
    </>,
  );
  expect(attributes('named', 'width', 'height', 'fill')).toEqual(['16', '16', darkTheme.colors.fillBrand]);
  expect(attributes('plain', 'fill')).toEqual(['#123456']);
  // A raw icon spreads its props after its defaults, so 100% replaces 24 while the viewBox stays.
  expect(attributes('raw', 'width', 'height', 'viewBox')).toEqual(['100%', '100%', '0 0 24 24']);
});

it('a followed channel has another heart than the button that follows it', () => {
  const pathOf = (id: string) => screen.getByTestId(id).querySelector('path')?.getAttribute('d');
  renderWithProviders(
    <>
      <IconNavFollowing testID="followed" />
      <IconFollowHollow testID="follow" />
    </>,
  );
  // Without this check, a heart that rendered no path would still pass as different.
  expect(pathOf('followed')).toBeTruthy();
  expect(pathOf('followed')).not.toBe(pathOf('follow'));
});

it('an icon is exposed to screen readers only when it has a title', () => {
  renderWithProviders(
    <>
      <IconLock title="Locked" />
      <IconLock />
    </>,
  );
  expect(screen.getAllByRole('img').map((icon) => icon.getAttribute('aria-label'))).toEqual(['Locked']);
});

it('a layout icon strokes its lines with its fill', () => {
  renderWithProviders(<RawIconClassicSplitView fill="white" width={20} testID="layout" />);
  // Only the width was passed, so the height keeps its default of 24.
  expect(attributes('layout', 'fill', 'width', 'height')).toEqual(['none', '20', '24']);
  const lines = [...screen.getByTestId('layout').children];
  expect(lines.map((line) => line.getAttribute('stroke'))).toEqual(['white', 'white']);
});

it('LogicalIcon follows the layout direction', () => {
  const arrow = <LogicalIcon ltrIcon={IconAngleRight} rtlIcon={IconAngleLeft} size={16} testID="arrow" />;
  const path = () => screen.getByTestId('arrow').innerHTML;
  const { unmount } = renderWithProviders(arrow);
  const right = path();
  // The first arrow has to go, or the second render would put the same test id on the page twice.
  unmount();
  isRightToLeft.install(true);
  renderWithProviders(arrow);
  expect(path()).not.toBe(right);
  expect(attributes('arrow', 'width')).toEqual(['16']);
});
