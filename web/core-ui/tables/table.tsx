/*
 * Thin wrappers around the native table elements. Each passes its remaining props to the element
 * and joins the caller's `className` to its own classes, so callers can add classes but not lose
 * the built-in ones. The look is chosen through props that become style sheet classes and don't
 * reach the DOM.
 */
import { clsx } from 'clsx';
import type { ComponentProps } from 'react';
import { LayoutInjector, type LayoutProps } from '../layout';
import type { ValueOf } from '../theme';
import styles from './table.module.css';

export const TableInnerBorders = {
  HorizontalOnly: 'horizontal-only',
  VerticalOnly: 'vertical-only',
  HorizontalAndVertical: 'horizontal-and-vertical',
} as const;
export type TableInnerBorders = ValueOf<typeof TableInnerBorders>;

export interface TableProps extends ComponentProps<'table'> {
  /**
   * Two exclusions pick the classes: `horizontal-only` gives row borders, `vertical-only` column
   * borders, and `horizontal-and-vertical` passes both tests and gets both. Without a value there
   * are none.
   */
  innerBorders?: TableInnerBorders;
  opaqueBackground?: boolean;
  alternateRows?: boolean;
}

export function Table({ innerBorders, opaqueBackground, alternateRows, className, ...rest }: TableProps) {
  return (
    <table
      {...rest}
      className={clsx(
        'vx-table',
        styles.table,
        innerBorders && innerBorders !== 'vertical-only' && styles.rowBorders,
        innerBorders && innerBorders !== 'horizontal-only' && styles.columnBorders,
        opaqueBackground && styles.opaque,
        alternateRows && styles.alternate,
        className,
      )}
    />
  );
}

export function TableHeader({ className, ...rest }: ComponentProps<'thead'>) {
  return <thead {...rest} className={clsx('vx-table-header', className)} />;
}

export function TableBody({ className, ...rest }: ComponentProps<'tbody'>) {
  return <tbody {...rest} className={clsx('vx-table-body', className)} />;
}

export interface TableRowProps extends ComponentProps<'tr'> {
  hoverable?: boolean;
  selected?: boolean;
}

/**
 * A selected row doesn't get the hover class, even when it is also `hoverable`.
 */
export function TableRow({ hoverable, selected, className, ...rest }: TableRowProps) {
  return (
    <tr
      {...rest}
      className={clsx('vx-table-row', selected ? styles.selected : hoverable && styles.hoverable, className)}
    />
  );
}

/**
 * Shared with `TableHeading`, so that headings and cells take the same layout props.
 */
export type CellLayoutProps = Pick<LayoutProps, 'padding' | 'textAlign' | 'verticalAlign'>;

export function TableCell({
  padding = 1,
  textAlign,
  verticalAlign,
  className,
  ...rest
}: ComponentProps<'td'> & CellLayoutProps) {
  return (
    <LayoutInjector padding={padding} textAlign={textAlign} verticalAlign={verticalAlign}>
      <td {...rest} className={clsx('vx-table-cell', className)} />
    </LayoutInjector>
  );
}
