/*
 * Builds a row of twelve tracks and the columns in it. `Grid` hands its gutter to the CSS through
 * a variable. `Column` writes CSS text instead, because an inline style can't hold media or
 * container queries. Its rules go through `toStyleSheet`, which gives both the class for the
 * element and the CSS for the `<style>`.
 */
import { clsx } from 'clsx';
import type { ComponentProps } from 'react';
import { type StyleWithVariables, token, useTheme, type ValueOf } from '../theme';
import styles from './grid.module.css';
import { LayoutBox, type LayoutBoxProps } from './layout-box';
import {
  type ContainerQueries,
  containerRules,
  mediaRules,
  type Responsive,
  toStyleSheet,
} from './responsive';

export const GridGutterSize = {
  Default: 'default',
  Small: 'sm',
  Medium: 'md',
  Large: 'lg',
  None: 'none',
} as const;
export type GridGutterSize = ValueOf<typeof GridGutterSize>;

export const ColumnOrder = { First: 'first', Last: 'last' } as const;
export type ColumnOrder = ValueOf<typeof ColumnOrder>;

/** The space between two columns. */
const GUTTERS: Record<GridGutterSize, string> = {
  default: `calc(${token('space-05')} * 2)`,
  sm: token('space-05'),
  md: token('space-2'),
  lg: token('space-4'),
  none: token('space-0'),
};

export interface GridProps extends LayoutBoxProps {
  gutterSize?: GridGutterSize;
}

/** A wrapping row of twelve tracks, for `Column`s. */
export function Grid({ gutterSize = 'default', className = 'vx-grid', style, ...rest }: GridProps) {
  // `style` is spread last, so a caller can set `--grid-gutter` directly.
  const withGutter: StyleWithVariables = { '--grid-gutter': GUTTERS[gutterSize], ...style };
  return <LayoutBox {...rest} className={clsx(styles.grid, className)} style={withGutter} />;
}

export interface ColumnProps extends ComponentProps<'div'> {
  /** Tracks spanned, 1 to 12. */
  cols?: Responsive<number>;
  /** Tracks left empty before the column, 0 to 12. */
  offset?: Responsive<number>;
  order?: Responsive<ColumnOrder>;
  containerQueries?: ContainerQueries<{ cols?: number; offset?: number; order?: ColumnOrder }>;
}

/**
 * Six tracks give `50%`, three give `25%`.
 */
const share = (tracks: number) => `${(tracks / 12) * 100}%`;
/**
 * The `max-width` equals the basis, so the column can't grow past its share. The empty string
 * serves container entries without `cols`; `mediaRules` skips undefined values before it calls
 * this.
 */
const declareCols = (cols?: number) =>
  cols === undefined ? '' : `flex-basis:${share(cols)};max-width:${share(cols)};`;
const declareOffset = (offset?: number) =>
  offset === undefined ? '' : `margin-inline-start:${share(offset)};`;
/**
 * Flex items start at order 0, so -1 goes before the columns without an order and 1 after them.
 */
const declareOrder = (order?: ColumnOrder) => `order:${order === 'first' ? -1 : 1};`;

export function Column({
  cols,
  offset,
  order,
  containerQueries,
  className = 'vx-col',
  ...rest
}: ColumnProps) {
  const theme = useTheme();
  // The order counts: these rules have equal specificity, so the later one wins where two apply.
  // Container rules therefore come after the media rules.
  const sheet = toStyleSheet([
    ...mediaRules(theme, cols, declareCols),
    ...mediaRules(theme, offset, declareOffset),
    ...mediaRules(theme, order, declareOrder),
    ...containerRules(
      containerQueries,
      (entry) => declareCols(entry.cols) + declareOffset(entry.offset) + declareOrder(entry.order),
    ),
  ]);
  // A `<style>` with `href` and `precedence` is moved to the document head by React, so only the
  // `<div>` stays in place.
  return (
    <>
      <style href={sheet.className} precedence="responsive">
        {sheet.css}
      </style>
      <div {...rest} className={clsx(styles.column, sheet.className, className)} />
    </>
  );
}
