/*
 * Checks what assistive technology and the browser see of the tables: roles, `aria-sort`, the
 * disabled state and the attributes that reach the DOM.
 */
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PaginationControl, Table, TableHeader, TableHeading, TableRow } from '.';

it.each([
  [undefined, null, 0],
  ['default', 'none', 1],
  ['descending', 'descending', 1],
] as const)('TableHeading with sorting %s has aria-sort %s and %i buttons', (sorting, ariaSort, buttons) => {
  render(
    <Table innerBorders="vertical-only" alternateRows>
      <TableHeader>
        <TableRow>
          <TableHeading label="Name" sorting={sorting} />
        </TableRow>
      </TableHeader>
    </Table>,
  );
  expect(screen.getByRole('columnheader').getAttribute('aria-sort')).toBe(ariaSort);
  expect(screen.queryAllByRole('button')).toHaveLength(buttons);
  // The styling props must end up as classes; one that leaked through would show here as a second
  // attribute.
  expect(screen.getByRole('table').getAttributeNames()).toEqual(['class']);
});

// Covers a page past the end (5 of 3) and an empty list (1 of 0), which both disable `next`, and
// an explicit `disabled: false`, which beats the computed value because the remaining props are
// spread last.
it.each([
  [{ type: 'next', currentPage: 2, totalPages: 3 }, false],
  [{ type: 'next', currentPage: 5, totalPages: 3 }, true],
  [{ type: 'next', currentPage: 1, totalPages: 0 }, true],
  [{ type: 'previous', currentPage: 1, totalPages: 3 }, true],
  [{ type: 'previous', currentPage: 1, totalPages: 3, disabled: false }, false],
  [{ type: 'default', currentPage: 1, totalPages: 1 }, false],
] as const)('PaginationControl with %j is disabled: %s', (props, disabled) => {
  render(<PaginationControl aria-label="Page" {...props} />);
  expect(screen.getByRole<HTMLButtonElement>('button').disabled).toBe(disabled);
});
