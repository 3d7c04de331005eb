/*
 * Renders menus and input items into a test DOM and checks keyboard movement, roles and
 * descriptions as assistive technology would find them.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { DropDownMenu, DropDownMenuInputItem, DropDownMenuItem } from '.';

it('DropDownMenu: the arrow keys loop through items, then children, past disabled rows', async () => {
  render(
    <DropDownMenu
      show
      items={[
        { label: 'One' },
        { label: 'Off', disabled: true },
        { type: 'toggle', label: 'Two', id: 'two' },
      ]}
    >
      <DropDownMenuItem id="three" label="Three" />
    </DropDownMenu>,
  );
  const menu = await screen.findByRole('dialog');
  expect(menu.hasAttribute('aria-labelledby')).toBe(false);
  screen.getByRole('button', { name: 'One' }).focus();
  // Each key goes to the element focused at that moment, so every step continues from the previous
  // one. A row without an id is recorded by its text.
  const visited = ['ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowUp', 'Home', 'End'].map((key) => {
    fireEvent.keyDown(document.activeElement as Element, { key });
    return document.activeElement?.id || document.activeElement?.textContent;
  });
  // Down from "One" skips the disabled "Off", then wraps after "three". Up wraps the other way.
  expect(visited).toEqual(['two', 'three', 'One', 'three', 'One', 'three']);
});

it.each([
  ['checkbox', false, 'checkbox'],
  ['toggle', false, 'switch'],
  ['toggle', true, 'menuitemcheckbox'],
  ['radio', true, 'menuitemradio'],
] as const)('DropDownMenuInputItem %s with addRole %s is a named, described %s', (type, addRole, role) => {
  render(
    <DropDownMenuInputItem
      type={type}
      addRole={addRole}
      id="a"
      label="Loop"
      hint="Hint"
      aria-describedby="own"
    />,
  );
  // The caller's description stays first, and the hint's id derives from the item's: `a` gives
  // `a-hint`.
  expect(screen.getByRole(role, { name: 'Loop' }).getAttribute('aria-describedby')).toBe('own a-hint');
  expect(screen.getByText('Hint').id).toBe('a-hint');
});
