import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing } from '#app/components';
import { useAuthOptional } from '#app/session';
import { RemovableFilterChips, useAppliedFilters, useBrowseFilters } from '../filters';
import { CategoryContentNotice } from './content-notice';
import { type CategoryContentSignals, useCategoryContentNotice } from './use-content-notice';

const messages = defineMessages({ liveNow: { id: '6tTyoa', defaultMessage: 'Live Now' } });

interface LiveListHeaderProps {
  categorySlug: string | undefined;
  signals: CategoryContentSignals | null | undefined;
  hasCards: boolean;
}

/** What stands above the cards: the content notices, the applied filters and the heading. */
export function LiveListHeader({ categorySlug, signals, hasCards }: LiveListHeaderProps) {
  const signedIn = useAuthOptional()?.isLoggedIn ?? false;
  const { variants, ...handlers } = useCategoryContentNotice({ categorySlug, signedIn, signals });
  const filters = useAppliedFilters();
  const removeFilter = useBrowseFilters((state) => state.removeFilter);
  return (
    <View style={styles.header}>
      {variants.map((variant) => (
        <CategoryContentNotice key={variant} variant={variant} {...handlers} />
      ))}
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
  header: { gap: spacing.s0050, paddingHorizontal: spacing.s0200, paddingVertical: spacing.s0150 },
});
