/*
 * Turns the Following tab's data into a flat list of cells, each an id with an element. Three
 * builders take the same inputs and cover the live channels, the live channels that the viewer
 * moderates, and the sections below them. They are plain functions that call no hooks, so anything
 * that needs state or an effect lives in a component inside a cell. The cell near the end of the
 * live rows is what asks for the remaining live channels.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages } from '#app/components';
import { useLatestRef } from '#app/platform';
import { FOLLOWING_PAGE } from '../navigation';
import type { FollowingTabData } from './data';
import { FollowingLiveHeader, type FollowingSort } from './header';
import { HeadlinerSlot } from './headliner-slot';
import {
  FOLLOWING_ROW_VERTICAL_PADDING,
  FOLLOWING_SECTION_GAP,
  FOLLOWING_SECTION_HEADER_GAP,
} from './layout';
import type { FollowingTabCell } from './list';
import { FOLLOWING_OFFLINE_CELL_KEY, FollowingOfflineChannels, useNearViewportFetchGate } from './offline';
import { LiveModChannelRow, SectionHeading, TrackedFollowingChannelRow } from './rows';
import { FollowingCategories, FollowingContinueWatching } from './shelves';
import { NobodyLiveNotice } from './states';
import type { RowActions } from './use-row-actions';

/** How many live rows mount with the first render, and so may hold up the page's load time. */
const FIRST_PASS_ROWS = 7;
/** How far above the end of the first live rows the others are requested: half of them, so that no fling is faster. */
const FURTHER_LIVE_LOOKAHEAD = 5000;

const messages = defineMessages({
  moderated: { id: 'Following.moderatedTitle', defaultMessage: 'Channels You Moderate' },
});

export interface CellInputs {
  data: FollowingTabData;
  sort: FollowingSort;
  actions: RowActions;
  /** Whether the viewer has opened the tab. Until then it loads in advance, without an ad or an offer. */
  hasBeenShown: boolean;
  /** Whether the tab requests its ad before the viewer opens it. */
  prewarmsAd: boolean;
}

/**
 * The space between sections is a cell of its own, so a section that is left out takes its space
 * along.
 */
const gap = (id: string): FollowingTabCell => ({ id, element: <View style={styles.gap} /> });

export function liveCells({
  data: { streams },
  sort,
  actions,
  hasBeenShown,
}: CellInputs): FollowingTabCell[] {
  // The notice stands in for the header, the rows and the gap, so there is nothing to sort when
  // nobody is live.
  if (streams.length === 0) return [{ id: 'nobody-live', element: <NobodyLiveNotice /> }];
  const header = (
    <FollowingLiveHeader
      enabled={hasBeenShown}
      ctaLocation={FOLLOWING_PAGE}
      sortEnabled={sort.sortEnabled}
      sortMethod={sort.sortMethod}
      onSelectSort={sort.onSelectSort}
      onExpandSort={sort.onExpandSort}
    />
  );
  const rows = streams.map((stream, index) => {
    // The prefix keeps these ids apart from those of the moderated rows, as the list needs
    // distinct ids across all sections. The row also receives the id as `cellKey`.
    const id = `live-${stream.id}`;
    const element = (
      <TrackedFollowingChannelRow
        key={id}
        cellKey={id}
        gatesAppLoad={index < FIRST_PASS_ROWS}
        stream={stream}
        itemPosition={index}
        sortMethod={sort.analyticsSort}
        onOpenChannel={actions.onOpenStream}
        onOpenProfile={actions.onOpenProfile}
        onOpenCategory={actions.onOpenCategory}
        onOpenTag={actions.onOpenTag}
        onOpenMenu={actions.onOpenMenu}
      />
    );
    return { id, element };
  });
  return [{ id: 'live-header', element: header }, ...rows, gap('live-gap')];
}

function ModeratedHeading() {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.heading}>
      <SectionHeading>{formatMessage(messages.moderated)}</SectionHeading>
    </View>
  );
}

export function moderatedCells({ data: { modChannels }, actions }: CellInputs): FollowingTabCell[] {
  // With no moderated channel live there is neither a heading nor a gap.
  if (modChannels.length === 0) return [];
  const rows = modChannels.map((channel, index) => {
    const id = `moderated-${channel.id}`;
    const element = (
      <LiveModChannelRow
        key={id}
        cellKey={id}
        channel={channel}
        itemPosition={index}
        onOpenChannel={actions.onOpenModChannel}
        onOpenProfile={actions.onOpenProfile}
        onOpenMenu={actions.onOpenMenu}
      />
    );
    return { id, element };
  });
  return [{ id: 'moderated-header', element: <ModeratedHeading /> }, ...rows, gap('moderated-gap')];
}

/** Calls `onReach` when the viewer comes near the end of the live rows. */
function LiveRowsEnd({ onReach }: { onReach(): void }) {
  // The view below has no content and so no height. It is there for its layout event, which tells
  // the gate where the live rows end.
  const { reached, onLayout } = useNearViewportFetchGate(false, FURTHER_LIVE_LOOKAHEAD);
  // The ref keeps `onReach` out of the effect's dependencies. The caller may pass a new function
  // on each render, and that alone must not request the rows again.
  const latestOnReach = useLatestRef(onReach);
  useEffect(() => {
    if (reached) latestOnReach.current();
  }, [reached, latestOnReach]);
  return <View onLayout={onLayout} />;
}

/** The sections below the live channels. */
export function sectionCells({ data, actions, hasBeenShown, prewarmsAd }: CellInputs): FollowingTabCell[] {
  const { onOpenVod, onOpenProfile, onOpenCategory, onOpenMenu } = actions;
  // The shelves hold up the page's load time just when the live rows don't fill the first pass.
  // With 3 streams, 3 < 7 makes them count. With 7 or more, the rows at index 0 to 6 count
  // instead.
  const shelf = { data: data.sections, gatesAppLoad: data.streams.length < FIRST_PASS_ROWS, onOpenCategory };
  // The end marker exists while `readAllLive` is given, that is, while there is more to read. The
  // headliner cell keeps its id and place even when its element is false, so the list doesn't gain
  // a cell when the tab is first shown. The offline section leads the tab when there are no
  // streams.
  return [
    ...(data.readAllLive ? [{ id: 'live-end', element: <LiveRowsEnd onReach={data.readAllLive} /> }] : []),
    { id: 'headliner', element: (hasBeenShown || prewarmsAd) && <HeadlinerSlot /> },
    {
      id: 'continue-watching',
      element: (
        <FollowingContinueWatching
          {...shelf}
          blockedIds={data.blockedIds}
          onOpenVod={onOpenVod}
          onOpenProfile={onOpenProfile}
          testID="following-continue-watching"
        />
      ),
    },
    { id: 'categories', element: <FollowingCategories {...shelf} /> },
    {
      id: FOLLOWING_OFFLINE_CELL_KEY,
      element: (
        <FollowingOfflineChannels
          enabled
          leadsTheTab={data.streams.length === 0}
          hiddenIds={data.hiddenOfflineIds}
          walkState={data.offline.walkState}
          onRefreshHandle={data.offline.onRefreshHandle}
          onOpenProfile={onOpenProfile}
          onOpenMenu={onOpenMenu}
        />
      ),
    },
  ];
}

/**
 * The heading's margin leaves out the vertical padding of a row, which the first row below it is
 * expected to add.
 */
const styles = StyleSheet.create({
  gap: { height: FOLLOWING_SECTION_GAP },
  heading: { marginBottom: FOLLOWING_SECTION_HEADER_GAP - FOLLOWING_ROW_VERTICAL_PADDING },
});
