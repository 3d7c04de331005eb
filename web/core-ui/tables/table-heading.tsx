/*
 * Renders a column heading that is either plain text or, once `sorting` is given, a button with an
 * arrow. The sort value is first turned into its `aria-sort` form, and that one result decides the
 * attribute, the icon and whether there is a button. No sort state is kept here: a click only
 * calls the caller, and the arrow changes when a new `sorting` comes in.
 */
import { clsx } from 'clsx';
import type { ComponentProps, MouseEventHandler, ReactNode } from 'react';
import { DecorativeIcon, SortAscendingIcon, SortDescendingIcon, UnsortedIcon } from '../icons';
import { ClickableArea, LayoutBox, LayoutInjector, TextElement } from '../layout';
import type { ValueOf } from '../theme';
import type { CellLayoutProps } from './table';
import styles from './table.module.css';

export const TableHeadingSorting = {
  Default: 'default',
  Ascending: 'ascending',
  Descending: 'descending',
} as const;
export type TableHeadingSorting = ValueOf<typeof TableHeadingSorting>;

/**
 * Keyed by the `aria-sort` values, so `default` has to become `none` before the lookup.
 */
const SORT_ICONS = { ascending: SortAscendingIcon, descending: SortDescendingIcon, none: UnsortedIcon };

export interface TableHeadingProps
  extends Omit<ComponentProps<'th'>, 'onClick' | 'className'>,
    CellLayoutProps {
  label?: ReactNode;
  /** Makes the heading a button. The caller sorts in `onClick` and passes the new value. */
  sorting?: TableHeadingSorting;
  /**
   * Has an effect only together with `sorting`; a plain heading drops it.
   */
  onClick?: MouseEventHandler<HTMLElement>;
}

export function TableHeading({
  label,
  // The left of a left-to-right page, like the cells below.
  textAlign = 'start',
  verticalAlign = 'middle',
  padding = 1,
  sorting,
  onClick,
  children,
  ...rest
}: TableHeadingProps) {
  // Undefined `sorting` stays undefined, which leaves out both `aria-sort` and the button, while
  // `default` gives `none` and keeps the button.
  const order = sorting && (sorting === 'ascending' || sorting === 'descending' ? sorting : 'none');
  const content = (
    <>
      {label && (
        <TextElement as="span" bold>
          {label}
        </TextElement>
      )}
      {children}
    </>
  );
  return (
    <LayoutInjector textAlign={textAlign} verticalAlign={verticalAlign}>
      <th {...rest} className={clsx('vx-table-heading', styles.heading)} aria-sort={order}>
        {order ? (
          <ClickableArea onClick={onClick}>
            <LayoutBox as="span" display="flex" alignItems="center" color="link" padding={padding}>
              <LayoutBox as="span" flexGrow={1} margin={{ right: 0.5 }}>
                {content}
              </LayoutBox>
              <DecorativeIcon icon={SORT_ICONS[order]} size={18} />
            </LayoutBox>
          </ClickableArea>
        ) : (
          <LayoutBox padding={padding}>{content}</LayoutBox>
        )}
      </th>
    </LayoutInjector>
  );
}
