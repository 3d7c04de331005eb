export { PaginationControl, PaginationControlType } from './pagination-control';
export { Table, TableBody, TableCell, TableHeader, TableInnerBorders, TableRow } from './table';
export { TableHeading, TableHeadingSorting } from './table-heading';
