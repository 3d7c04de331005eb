import { useState } from 'react';
import { useIntl } from 'react-intl';
import { BottomSheet, DoubleTapShield } from '#app/components';
import { filterSheetMessages as messages, useBrowseFilters } from '../filters';
import { FiltersOverview } from './filters-overview';
import { LanguageSearchPage } from './language-search-page';
import { TagSearchPage } from './tag-search-page';

/** The searches' height. It is fixed, so that the sheet doesn't jump as results come and go. */
const SEARCH_HEIGHT_PERCENT = 85;

/** The live tab's filters. Every change applies at once. */
export function CategoryFilterSheet({ visible, onClose }: { visible: boolean; onClose(): void }) {
  const { formatMessage } = useIntl();
  const { appliedTag, languages, setAppliedTag } = useBrowseFilters((state) => state);
  const [page, setPage] = useState<'overview' | 'tags' | 'languages'>('overview');
  const showOverview = () => setPage('overview');
  const isOverview = page === 'overview';
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={showOverview}
      initialDetent={isOverview ? undefined : SEARCH_HEIGHT_PERCENT}
      resizable={false}
      avoidKeyboard
      title={formatMessage(messages.title)}
      onBack={isOverview ? undefined : showOverview}
      headerActionsEnd={
        <BottomSheet.HeaderCloseAction onPress={onClose} testID="category-filter-sheet-close" />
      }
      testID="category-filter-sheet"
    >
      {isOverview && (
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
      {/* Another page, and each chip that comes or goes, puts another filter where the finger is. */}
      <DoubleTapShield content={[page, appliedTag, ...languages].join()} />
    </BottomSheet>
  );
}
