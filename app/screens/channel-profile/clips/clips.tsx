/*
 * Holds the viewer's choice of filters and passes it to the clips hook, whose list feeds the grid.
 * The chips in the grid's header send a complete new set of filters back, which starts the cycle
 * again. The query, the chips and the empty message all use the effective filters, which can
 * differ from the stored choice when the viewer is logged out.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Button, defineMessages } from '#app/components';
import { clearFilters, useCategoryLoadErrorSnackbar } from '#app/screens/shared/media-cards';
import { ClipsGrid } from '#app/screens/shared/media-cards/clips';
import { useChannel } from '#app/theatre-session';
import { type ChannelProfilePanelProps, useChannelProfileInteractionTracking } from '../core';
import { PanelError, PanelLoading, PanelMessage } from '../panel-state';
import { ClipsFilterBar } from './filter-bar';
import type { ClipsFilters } from './query';
import { useProfileClips } from './use-profile-clips';

/**
 * Both the starting choice and what the clear button returns to. These values mustn't count as
 * narrowed, or the button would remain after a press.
 */
const DEFAULT_FILTERS: ClipsFilters = { period: 'ALL_TIME', featuredOnly: false, view: 'channel' };

const messages = defineMessages({
  empty: { id: 'ProfileClips.empty', defaultMessage: 'No clips' },
  channel: {
    id: 'ProfileClips.emptyChannel',
    defaultMessage: 'Clips of {displayName}’s streams will show up here.',
  },
  created: {
    id: 'ProfileClips.emptyCreated',
    defaultMessage: 'Clips that {displayName} creates will show up here.',
  },
  reacted: { id: 'ProfileClips.emptyReacted', defaultMessage: 'Clips that you react to will show up here.' },
  narrowed: { id: 'ProfileClips.emptyNarrowed', defaultMessage: 'Try a longer period or another filter.' },
});

/** Whether the filters leave out clips of the chosen view. */
const isNarrowed = ({ view, period, featuredOnly }: ClipsFilters) =>
  view !== 'reacted' && (period !== 'ALL_TIME' || (view === 'channel' && featuredOnly));

/** The Clips tab: a grid of clips under the chips that choose them. */
export function ChannelProfileClips({ profile, ownership, isFocused, testID }: ChannelProfilePanelProps) {
  const { formatMessage } = useIntl();
  const trackTap = useChannelProfileInteractionTracking();
  const reportError = useCategoryLoadErrorSnackbar('clips');
  // Stays as chosen even while it can't apply, so a viewer who logs in again is back at their
  // reactions.
  const [chosen, setFilters] = useState(DEFAULT_FILTERS);
  const { isLoggedIn } = useChannel().viewer;
  // A viewer who logs out has no reactions.
  const filters: ClipsFilters =
    chosen.view === 'reacted' && !isLoggedIn ? { ...chosen, view: 'channel' } : chosen;
  // Ownership and focus let the hook read the first page again when viewers return to their own
  // clips.
  const list = useProfileClips(profile.id, filters, { isOwn: ownership === 'own', isFocused });

  // Loading and failure come first, so the empty message appears only after an answer. Whether
  // there are clips isn't checked here, which leaves it to the grid when to show the result.
  function renderPlaceholder() {
    if (list.status === 'loading') return <PanelLoading testID={`${testID}-loading`} />;
    if (list.status === 'error') return <PanelError onRetry={list.retry} testID={`${testID}-error`} />;
    // A period of LAST_DAY counts as narrowed on the channel view, so the viewer is offered a way
    // to clear it, which keeps the view. A leftover featuredOnly on the created view doesn't
    // count, and that view's own message shows. Messages are looked up by the view's name, so each
    // view needs one.
    const narrowed = isNarrowed(filters);
    return (
      <PanelMessage
        title={formatMessage(messages.empty)}
        description={formatMessage(messages[narrowed ? 'narrowed' : filters.view], {
          displayName: profile.displayName,
        })}
        testID={`${testID}-empty`}
      >
        {narrowed && (
          <Button
            variant="secondary"
            onPress={() => setFilters({ ...DEFAULT_FILTERS, view: filters.view })}
            testID={`${testID}-clear-filters`}
          >
            {formatMessage(clearFilters)}
          </Button>
        )}
      </PanelMessage>
    );
  }

  return (
    <ClipsGrid
      list={list}
      filterKey={list.filterKey}
      header={<ClipsFilterBar filters={filters} offersReacted={isLoggedIn} onChange={setFilters} />}
      placeholder={renderPlaceholder()}
      medium="profile_clips"
      source="profile"
      onClipPress={() => trackTap('clip')}
      onLoadError={reportError}
      testID={testID}
    />
  );
}
