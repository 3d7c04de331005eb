import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing } from '#app/components';
import { useCategoryShelfArm } from '#app/screens/discovery-feed/recaps-shelf';
import { useAuthOptional } from '#app/session';
import { RemovableFilterChips, useAppliedFilters, useBrowseFilters } from '../filters';
import { CategoryContentNotice } from './content-notice';
import { CategoryClipsShelf, CategoryRecapsShelf } from './shelf';
import { type CategoryContentSignals, useCategoryContentNotice } from './use-content-notice';

const messages = defineMessages({ liveNow: { id: '6tTyoa', defaultMessage: 'Live Now' } });

interface LiveListHeaderProps {
  categorySlug: string | undefined;
  /** Undefined until the category has loaded. */
  categoryId: string | undefined;
  signals: CategoryContentSignals | null | undefined;
  hasCards: boolean;
}

const SHELVES = { recaps: CategoryRecapsShelf, clips: CategoryClipsShelf, control: null };

/** What stands above the cards: the content notices, a shelf, the applied filters and the heading. */
export function LiveListHeader({ categorySlug, categoryId, signals, hasCards }: LiveListHeaderProps) {
  const Shelf = SHELVES[useCategoryShelfArm(true)];
  const signedIn = useAuthOptional()?.isLoggedIn ?? false;
  const { variants, ...handlers } = useCategoryContentNotice({ categorySlug, signedIn, signals });
  const filters = useAppliedFilters();
  const removeFilter = useBrowseFilters((state) => state.removeFilter);
  return (
    <View style={styles.header}>
      {variants.map((variant) => (
        <CategoryContentNotice key={variant} variant={variant} {...handlers} />
      ))}
      {Shelf && categoryId && filters.length === 0 && <Shelf gameId={categoryId} />}
      <RemovableFilterChips filters={filters} onRemove={removeFilter} testIDPrefix="category-live-filter" />
      {hasCards && <LiveNowHeader />}
    </View>
  );
}

function LiveNowHeader() {
  const { formatMessage } = useIntl();
  return (
    <View testID="category-live-now-header">
      <CoreText type="heading" family="body" bold accessibilityRole="header">
        {formatMessage(messages.liveNow)}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.s0150, paddingHorizontal: spacing.s0200, paddingVertical: spacing.s0150 },
});
