export const STREAM_SORT_OPTIONS = ['RELEVANCE', 'VIEWER_COUNT', 'VIEWER_COUNT_ASC', 'RECENT'] as const;
export type StreamSort = (typeof STREAM_SORT_OPTIONS)[number];

export const LIMITED_STREAM_SORT_OPTIONS: readonly StreamSort[] = ['RELEVANCE', 'VIEWER_COUNT'];
export const DEFAULT_STREAM_SORT: StreamSort = 'RELEVANCE';

const LIMITED_CATEGORIES = [
  { slug: 'just-chatting', id: '509658' },
  { slug: 'roblox', id: '23020' },
];

export interface SortedCategory {
  categorySlug?: string;
  categoryId?: string;
}

export const streamSortOptionsFor = ({ categorySlug, categoryId }: SortedCategory): readonly StreamSort[] =>
  LIMITED_CATEGORIES.some(({ slug, id }) => slug === categorySlug?.toLowerCase() || id === String(categoryId))
    ? LIMITED_STREAM_SORT_OPTIONS
    : STREAM_SORT_OPTIONS;

export const coerceStreamSort = (
  sort: string | null | undefined,
  options: readonly StreamSort[] = STREAM_SORT_OPTIONS,
): StreamSort => options.find((option) => option === sort) ?? DEFAULT_STREAM_SORT;
