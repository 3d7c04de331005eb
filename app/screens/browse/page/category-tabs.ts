export const CATEGORY_TABS = ['live', 'videos', 'clips'] as const;
export type CategoryTab = (typeof CATEGORY_TABS)[number];

/** The tab that a route's `categoryTab` names; anything else opens the live tab. */
export const toCategoryTab = (value: string | undefined): CategoryTab =>
  CATEGORY_TABS.find((tab) => tab === value) ?? 'live';
