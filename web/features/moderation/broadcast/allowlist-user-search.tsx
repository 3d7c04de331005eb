/*
 * Offers a text field that searches for users and lists them in a balloon. The typed text is the
 * state that drives it: `changeQuery` stores it, opens or closes the balloon and tells the parent,
 * while `useUserSearch` supplies the users. Choosing one hands it to `onOptionClick`.
 */
import { useState } from 'react';
import { SearchWithResults, type SearchWithResultsProps } from '#web/core-ui/forms';
import { formatDisplayNameWithLogin, formatMessage } from '#web/platform';
import { UserLine } from '../../page-parts';
import { type FoundUser, useUserSearch } from './use-user-search';

/**
 * The props that go to `SearchWithResults` as they are, apart from the defaults for `autoFocus`
 * and `placeholder`.
 */
type PassedOn =
  | 'autoFocus'
  | 'onEscPress'
  | 'onInputBlur'
  | 'balloonProps'
  | 'placeholder'
  | 'disabled'
  | 'keepInputFocusedOnContentPress';

interface CoStreamingAllowlistUserSearchProps extends Pick<SearchWithResultsProps<FoundUser>, PassedOn> {
  clearOnSelect?: boolean;
  /**
   * Narrows the users that are shown; `onSearchComplete` is handed to the search itself and does
   * not depend on this filter.
   */
  filterUser?(user: FoundUser, query: string): boolean;
  onOptionClick(user: FoundUser): void;
  onSearchComplete?(users: FoundUser[]): void;
  onQueryChange?(query: string): void;
}

/**
 * "ben" is searched, but "ben,mira" is not. The parent still receives such text through
 * `onQueryChange`.
 */
const isSearchable = (query: string) => query !== '' && !query.includes(',');

/** A search field for users: whom to add to the co-streaming allow list, or whom to ask to share bans. */
export function CoStreamingAllowlistUserSearch({
  autoFocus = true,
  placeholder = formatMessage('Search for a user', { _: 'CoStreamingAllowlistUserSearch' }),
  clearOnSelect,
  filterUser,
  onOptionClick,
  onSearchComplete,
  onQueryChange,
  ...rest
}: CoStreamingAllowlistUserSearchProps) {
  const [query, setQuery] = useState('');
  const [showBalloon, setShowBalloon] = useState(false);
  // A hook can't be called conditionally, so text that is not searchable becomes an empty search.
  const search = isSearchable(query) ? query : '';
  const { users, loading, hasFailed } = useUserSearch(search, onSearchComplete);

  function changeQuery(text: string): void {
    setQuery(text);
    setShowBalloon(isSearchable(text));
    onQueryChange?.(text);
  }

  function choose(user: FoundUser): void {
    // Clearing goes through `changeQuery`, so the balloon closes and the parent hears of the empty
    // query before it gets the user.
    if (clearOnSelect) changeQuery('');
    onOptionClick(user);
  }

  return (
    <SearchWithResults
      {...rest}
      autoFocus={autoFocus}
      placeholder={placeholder}
      value={query}
      onChange={(event) => changeQuery(event.target.value)}
      onFocus={() => setShowBalloon(query !== '')}
      // After a failed search, the balloon would say that nobody was found.
      showBalloon={showBalloon && !hasFailed}
      onRequestClose={() => setShowBalloon(false)}
      loading={loading}
      results={filterUser ? users.filter((user) => filterUser(user, query)) : users}
      getResultKey={(user) => user.id}
      renderResult={(user) => (
        <UserLine
          name={formatDisplayNameWithLogin(user.login, user.displayName, true)}
          imageURL={user.profileImageURL}
        />
      )}
      onOptionClick={choose}
    />
  );
}
