import { CONTENT_PREFERENCES_PATH, openContentPreferencesOrWeb } from '#app/host';
import {
  clock,
  createViewerStore,
  type DismissalLedger,
  EMPTY_LEDGER,
  endpoints,
  isRefused,
  withRefusal,
} from '#app/platform';

export interface CategoryContentSignals {
  isContentFiltered: boolean;
  isBannerCategory: boolean;
  isMatureGamesFiltered: boolean;
  isGamingCategory: boolean;
}

export type CategoryContentNoticeVariant = 'may-contain-labeled' | 'content-removed';

/** The categories whose notices the viewer has dismissed. */
const useCategoryNoticeDismissalStore = createViewerStore(() => ({ ledger: EMPTY_LEDGER }));

const contentNoticeDismissalKey = (slug: string) => `Category-${slug}`;

const isCategoryNoticeDismissed = (ledger: DismissalLedger, slug: string) =>
  isRefused(ledger, contentNoticeDismissalKey(slug));

const markCategoryNoticeDismissed = (slug: string) =>
  useCategoryNoticeDismissalStore.setState(({ ledger }) => ({
    ledger: withRefusal(ledger, contentNoticeDismissalKey(slug)),
  }));

/** When the viewer last went to change their content preferences. */
let preferencesOpenedAt = Number.NEGATIVE_INFINITY;

/** When a list was read, or minus infinity if the viewer has since gone to change what it leaves out. */
export const readAtUnderPreferences = (readAt: number): number =>
  readAt > preferencesOpenedAt ? readAt : Number.NEGATIVE_INFINITY;

/** Whether the viewer's content preferences take streams out of the category. */
export const hasRemovedContent = (signals: CategoryContentSignals | null | undefined): boolean =>
  signals ? selectCategoryContentNoticeVariants(signals).includes('content-removed') : false;

export function selectCategoryContentNoticeVariants(signals: CategoryContentSignals) {
  const { isBannerCategory, isContentFiltered, isGamingCategory, isMatureGamesFiltered } = signals;
  const variants: CategoryContentNoticeVariant[] = [];
  if (isBannerCategory && !isContentFiltered) variants.push('may-contain-labeled');
  if ((isMatureGamesFiltered && isGamingCategory) || (isContentFiltered && isBannerCategory))
    variants.push('content-removed');
  return variants;
}

interface ContentNoticeInput {
  categorySlug: string | undefined;
  signedIn: boolean;
  signals: CategoryContentSignals | null | undefined;
}

/** The notices that a category shows a signed-in viewer. Dismissing one dismisses them all. */
export function useCategoryContentNotice({ categorySlug, signedIn, signals }: ContentNoticeInput) {
  const isOpen = useCategoryNoticeDismissalStore(
    ({ ledger }) => categorySlug !== undefined && !isCategoryNoticeDismissed(ledger, categorySlug),
  );
  return {
    variants: signedIn && isOpen && signals ? selectCategoryContentNoticeVariants(signals) : [],
    onManage() {
      preferencesOpenedAt = clock().now();
      openContentPreferencesOrWeb(endpoints().site + CONTENT_PREFERENCES_PATH);
    },
    onDismiss() {
      if (categorySlug) markCategoryNoticeDismissed(categorySlug);
    },
  };
}
