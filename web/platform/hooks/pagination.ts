import { useEffect, useState } from 'react';

export interface PaginationOptions<Item> {
  /** The items loaded so far. */
  items: readonly Item[];
  totalItemCount: number;
  fetchMore(): Promise<unknown>;
  pageSize: number;
}

export interface PaginationProps {
  /** The number of the current page, counted from 1. */
  currentPage: number;
  totalPages: number;
  onClickPrevious(): void;
  /** Goes to the next page, loading it if needed. Rejects when `fetchMore` does. */
  onClickNext(): Promise<void>;
  onClickIndex(event: { goToPage: number }): void;
}

export interface Pagination<Item> {
  currentPageItems: Item[];
  paginationProps: PaginationProps;
  startingIndex: number;
  totalPages: number;
  goToPage(page: number): void;
}

/** Pages through a list that is loaded piece by piece. Only `onClickNext` loads more. */
export function usePagination<Item>(options: PaginationOptions<Item>): Pagination<Item> {
  const { items, totalItemCount, fetchMore, pageSize } = options;
  const [currentPage, setCurrentPage] = useState(1);
  const startingIndex = (currentPage - 1) * pageSize;
  const endIndex = Math.min(startingIndex + pageSize, totalItemCount);
  const totalPages = Math.ceil(totalItemCount / pageSize);

  useEffect(() => {
    if (totalPages > 0 && currentPage > totalPages) setCurrentPage(totalPages);
  }, [currentPage, totalPages]);

  function goToPage(page: number): void {
    if (page > 0 && page <= totalPages) setCurrentPage(page);
  }

  return {
    currentPageItems: items.slice(startingIndex, endIndex),
    startingIndex,
    totalPages,
    goToPage,
    paginationProps: {
      currentPage,
      totalPages,
      onClickPrevious: () => setCurrentPage((page) => Math.max(1, page - 1)),
      async onClickNext() {
        setCurrentPage((page) => (page < totalPages ? page + 1 : page));
        if (endIndex + pageSize > items.length) await fetchMore();
      },
      onClickIndex: (event) => goToPage(event.goToPage),
    },
  };
}
