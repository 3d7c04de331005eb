import { useState } from 'react';
import { useIntl } from 'react-intl';
import { BottomSheet, SheetPageHeader } from '#app/components';
import { filterSheetMessages as messages, useBrowseFilters } from '../filters';
import { FiltersOverview } from './filters-overview';
import { LanguageSearchPage } from './language-search-page';
import { TagSearchPage } from './tag-search-page';

/** A fixed height, so that the sheet doesn't jump as search results come and go. */
const HEIGHT_PERCENT = 85;

/** The live tab's filters. Every change applies at once. */
export function CategoryFilterSheet({ visible, onClose }: { visible: boolean; onClose(): void }) {
  const { formatMessage } = useIntl();
  const setAppliedTag = useBrowseFilters((state) => state.setAppliedTag);
  const [page, setPage] = useState<'overview' | 'tags' | 'languages'>('overview');
  const showOverview = () => setPage('overview');
  const title = formatMessage(messages.title);
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={showOverview}
      initialDetent={HEIGHT_PERCENT}
      avoidKeyboard
      accessibilityLabel={title}
      header={
        <SheetPageHeader
          title={title}
          onBack={page === 'overview' ? undefined : showOverview}
          onClose={onClose}
          testID="category-filter-sheet"
        />
      }
      testID="category-filter-sheet"
    >
      {page === 'overview' && (
        <FiltersOverview
          onSearchTags={() => setPage('tags')}
          onSearchLanguages={() => setPage('languages')}
        />
      )}
      {page === 'tags' && (
        <TagSearchPage
          onSelectTag={(tag) => {
            setAppliedTag(tag);
            showOverview();
          }}
        />
      )}
      {page === 'languages' && <LanguageSearchPage />}
    </BottomSheet>
  );
}
