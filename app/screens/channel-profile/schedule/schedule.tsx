/*
 * Shows a channel's recent broadcasts and announced streams as one list grouped by day. A single
 * query supplies both, scheduleSections sorts them into days against a clock that ticks each
 * minute, and each day draws its cards. Pressing a card stores its item, which mounts the detail
 * sheet until that reports itself closed. When there are no days to list, a placeholder tells
 * loading, failure and an empty schedule apart.
 */
import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Animated, StyleSheet, View } from 'react-native';
import { CoreText, PullToRefresh, spacing } from '#app/components';
import { useTabsPanelScroll } from '#app/components/pager';
import { noop, useLastKnown, useNow } from '#app/platform';
import { type ChannelProfilePanelProps, useChannelProfileInteractionTracking } from '../core';
import { PanelError, PanelLoading, PanelMessage, usePanelRefresh } from '../panel-state';
import { SchedulePastBroadcastCard, ScheduleSegmentCard } from './cards';
import { ScheduleDetailSheet } from './details';
import { EditScheduleSlot } from './edit-schedule';
import { messages } from './messages';
import { CHANNEL_PROFILE_SCHEDULE_QUERY } from './query';
import { type ScheduleItem, type ScheduleSection, scheduleSections } from './sections';

const MINUTE_MS = 60_000;
/** How old the schedule may be after another screen or tab. Streams move at short notice, and no message tells of it. */
const MAX_AGE_MS = 5 * MINUTE_MS;

interface DayProps {
  section: ScheduleSection;
  now: number;
  onOpen(item: ScheduleItem): void;
}

/**
 * The keys carry the kind of item, because segments and videos are numbered separately and could
 * share an ID within one day.
 */
function Day({ section, now, onOpen }: DayProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.day, !section.isFirst && styles.laterDay]}>
      {section.showsNextStreamHeader && (
        <CoreText bold color="link">
          {formatMessage(messages.nextStream)}
        </CoreText>
      )}
      <CoreText bold type="title" accessibilityRole="header">
        {section.title}
      </CoreText>
      {section.data.map((item) =>
        item.kind === 'segment' ? (
          <ScheduleSegmentCard
            key={`segment-${item.segment.id}`}
            segment={item.segment}
            onPress={() => onOpen(item)}
          />
        ) : (
          <SchedulePastBroadcastCard
            key={`video-${item.video.id}`}
            video={item.video}
            now={now}
            onPress={() => onOpen(item)}
          />
        ),
      )}
    </View>
  );
}

/** The Schedule tab: the latest broadcasts and the announced streams, by day. */
export function ChannelProfileSchedule({ profile, ownership, isFocused, testID }: ChannelProfilePanelProps) {
  const intl = useIntl();
  const scroll = useTabsPanelScroll();
  const trackTap = useChannelProfileInteractionTracking();
  // Holds the item itself and not its ID, so the sheet keeps its content even if a refresh drops
  // the row from the list.
  const [opened, setOpened] = useState<ScheduleItem | null>(null);
  // A cached schedule shows at once while the network is asked. Later reads stay with the cache,
  // so new requests come from the refresh logic below and from the retry button.
  const query = useQuery(CHANNEL_PROFILE_SCHEDULE_QUERY, {
    variables: { channelID: profile.id },
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    // The past broadcasts show without the schedule, and the other way round.
    errorPolicy: 'all',
  });
  const { data, loading, error, refetch } = query;
  const { refreshing, onRefresh } = usePanelRefresh(query, {
    isFocused,
    // Owners edit their schedule elsewhere, and come back to see it.
    maxAgeAfterCoverMs: ownership === 'own' ? 0 : MAX_AGE_MS,
  });
  const user = useLastKnown(profile.id, data?.user);
  // A new time each minute regroups the list, so streams that have ended leave it and the ages on
  // the cards move on without a request.
  const now = useNow(MINUTE_MS);
  const segments = user?.channel?.schedule?.segments ?? [];
  // A live stream's recording already is among the past broadcasts.
  const recordingId = user?.stream?.archiveVideo?.id;
  // Edges without a node are dropped together with the live recording. With the nodes "now" and
  // "before" and a recording ID of "now", just "before" remains. When nobody is live the ID is
  // undefined and matches no node.
  const videos = (user?.pastBroadcasts?.edges ?? []).flatMap((edge) =>
    edge?.node && edge.node.id !== recordingId ? edge.node : [],
  );

  function open(item: ScheduleItem): void {
    trackTap(item.kind === 'segment' ? 'schedule_segment' : 'past_broadcast');
    setOpened(item);
  }

  // Used when the list has no sections. Loading shows while nothing is known of the channel yet,
  // so a refresh of an empty schedule doesn't flash a spinner.
  function renderPlaceholder() {
    if (!user && loading) return <PanelLoading testID={`${testID}-loading`} />;
    // An error counts even when a user came with it, since errorPolicy lets partial answers
    // through: half an answer can't prove that no streams are scheduled. The retry swallows its
    // rejection because the query reports the failure again through error.
    if (!user || error)
      return <PanelError onRetry={() => refetch().catch(noop)} testID={`${testID}-error`} />;
    const description = ownership === 'own' ? messages.emptyOwn : messages.emptyOther;
    return (
      <PanelMessage
        title={intl.formatMessage(messages.empty)}
        description={intl.formatMessage(description, { displayName: profile.displayName })}
        testID={`${testID}-empty`}
      />
    );
  }

  // The offset places the refresh spinner and also pads the content by the same distance, plus
  // normal spacing, so that both start at the same height.
  const { progressViewOffset = 0 } = scroll;
  // The scroll props are spread first, and the contentContainerStyle given later replaces theirs.
  // That is why theirs is merged back in by hand, with the top padding last so that it wins.
  return (
    <>
      <Animated.FlatList<ScheduleSection>
        {...scroll}
        data={scheduleSections(intl, { segments, videos }, now)}
        renderItem={({ item }) => <Day section={item} now={now} onOpen={open} />}
        ListHeaderComponent={ownership === 'own' ? <EditScheduleSlot /> : undefined}
        ListEmptyComponent={renderPlaceholder() ?? undefined}
        refreshControl={
          <PullToRefresh
            refreshing={refreshing}
            onRefresh={onRefresh}
            progressViewOffset={progressViewOffset}
          />
        }
        contentContainerStyle={[
          scroll.contentContainerStyle,
          styles.content,
          { paddingTop: progressViewOffset + spacing.s0200 },
        ]}
        testID={testID}
      />
      {opened && <ScheduleDetailSheet item={opened} onClosed={() => setOpened(null)} />}
    </>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: spacing.s0200, paddingBottom: spacing.s0200 },
  day: { gap: spacing.s0100 },
  laterDay: { marginTop: spacing.s0300 },
});
