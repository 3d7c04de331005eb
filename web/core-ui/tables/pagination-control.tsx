import { CoreIconButton, type CoreIconButtonProps } from '../buttons';
import { NextArrowIcon, PreviousArrowIcon } from '../icons';
import type { ValueOf } from '../theme';

export const PaginationControlType = { Default: 'default', Previous: 'previous', Next: 'next' } as const;
export type PaginationControlType = ValueOf<typeof PaginationControlType>;

export interface PaginationControlProps extends Omit<CoreIconButtonProps, 'type' | 'icon'> {
  /** The number of the current page, counted from 1. */
  currentPage: number;
  totalPages: number;
  type?: PaginationControlType;
}

/** The previous or next button of a paged list. Its arrow keeps its direction in right-to-left pages. */
export function PaginationControl({ currentPage, totalPages, type, ...rest }: PaginationControlProps) {
  return (
    <CoreIconButton
      icon={type === 'previous' ? PreviousArrowIcon : NextArrowIcon}
      disabled={(type === 'previous' && currentPage === 1) || (type === 'next' && currentPage >= totalPages)}
      {...rest}
    />
  );
}
