/*
 * Shows a sortable, paged table over ten fixed rows. Sorting comes first, on the full list, and
 * usePagination then gets the sorted items, so the order runs on from page to page. The Clips
 * heading changes the order and the two controls below change the page.
 */
import { useState } from 'react';
import { LayoutBox } from '#web/core-ui/layout';
import {
  PaginationControl,
  Table,
  TableBody,
  TableCell,
  TableHeader,
  TableHeading,
  type TableHeadingSorting,
  TableRow,
} from '#web/core-ui/tables';
import { usePagination } from '#web/platform';
import { Caption, type Specimens } from '../specimen';

const NAMES = ['Orla', 'Bram', 'Suki', 'Devi', 'Mateo', 'Nora', 'Ilse', 'Kofi', 'Yara', 'Tomas'];
/**
 * Spreads the counts without ties: Orla gets 3 * 37 % 101 = 10, Bram 47 and Suki 84.
 */
const ROWS = NAMES.map((name, index) => ({ name, clips: ((index + 3) * 37) % 101 }));

function SortedTable() {
  const [sorting, setSorting] = useState<TableHeadingSorting>('default');
  // A sign of 0 makes each pair equal, and since sort is stable the rows stay in NAMES order.
  // Ascending puts Yara, with 3, first. A click goes from default to ascending and then switches
  // between the two directions.
  const sign = { default: 0, ascending: 1, descending: -1 }[sorting];
  // ROWS is copied because sort works in place and would change the shared constant. Ten items at
  // four a page make three pages, the last with two rows.
  const { currentPageItems, paginationProps } = usePagination({
    items: [...ROWS].sort((a, b) => sign * (a.clips - b.clips)),
    totalItemCount: ROWS.length,
    pageSize: 4,
    // There is nothing to fetch, as items already holds totalItemCount rows.
    fetchMore: async () => {},
  });
  const { currentPage, totalPages, onClickPrevious, onClickNext } = paginationProps;
  const pages = { currentPage, totalPages };
  return (
    <>
      <Table innerBorders="horizontal-and-vertical" alternateRows opaqueBackground>
        <TableHeader>
          <TableRow>
            <TableHeading label="Channel" />
            <TableHeading
              label="Clips"
              textAlign="end"
              sorting={sorting}
              onClick={() => setSorting(sorting === 'ascending' ? 'descending' : 'ascending')}
            />
          </TableRow>
        </TableHeader>
        <TableBody>
          {currentPageItems.map(({ name, clips }) => (
            <TableRow key={name} hoverable selected={name === 'Suki'}>
              <TableCell>{name}</TableCell>
              <TableCell textAlign="end">{clips}</TableCell>
            </TableRow>
          ))}
        </TableBody>
      </Table>
      <LayoutBox dir="ltr" display="flex" alignItems="center" justifyContent="center" gap={1}>
        <PaginationControl {...pages} type="previous" aria-label="Previous page" onClick={onClickPrevious} />
        <Caption>
          {currentPage} of {totalPages}
        </Caption>
        <PaginationControl {...pages} type="next" aria-label="Next page" onClick={onClickNext} />
      </LayoutBox>
    </>
  );
}

export default { Table: SortedTable } satisfies Specimens;
