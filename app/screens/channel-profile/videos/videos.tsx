import { useQuery } from '@apollo/client/react';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { Animated, StyleSheet } from 'react-native';
import { defineMessages, PullToRefresh, spacing } from '#app/components';
import {
  useTabsPanelCollapsedInsetTop,
  useTabsPanelInsetTop,
  useTabsPanelScroll,
} from '#app/components/pager';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { noop, useLastKnown } from '#app/platform';
import {
  CategoryVideoCard,
  type ListedVideoType,
  SHELF_VIDEO_CARD_WIDTH,
  type VideoCardNode,
  videoTypeTitles,
} from '#app/screens/shared/media-cards/videos';
import { openTheatre } from '#app/theatre-session/entry';
import { type ChannelProfilePanelProps, useChannelProfileInteractionTracking } from '../core';
import { ChannelProfileLiveHeroCard, useScrollItemVisibility } from '../live-hero';
import { PanelError, PanelLoading, PanelMessage, usePanelRefresh } from '../panel-state';
import { CHANNEL_PROFILE_VIDEOS_QUERY, collectionsOf, videoShelvesOf } from './query';
import { CollectionCard, VideoShelf } from './shelf';

const messages = defineMessages({
  collections: { id: 'ProfileVideos.collections', defaultMessage: 'Collections' },
  empty: { id: 'ProfileVideos.empty', defaultMessage: 'No videos' },
  emptyHint: {
    id: 'ProfileVideos.emptyHint',
    defaultMessage: '{displayName}’s past broadcasts, highlights and uploads will show up here.',
  },
});

/** The Videos tab: the live stream, a shelf for each type of video, and the collections. */
export function ChannelProfileVideos({ profile, isFocused, testID }: ChannelProfilePanelProps) {
  const { formatMessage } = useIntl();
  const navigation = useAppNavigation();
  const trackTap = useChannelProfileInteractionTracking();
  const { id: channelID, login, displayName } = profile;
  const query = useQuery(CHANNEL_PROFILE_VIDEOS_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    // A failing shelf leaves the others.
    errorPolicy: 'all',
  });
  const { data, loading, error, refetch } = query;
  const { refreshing, onRefresh } = usePanelRefresh(query, { isFocused });
  const user = useLastKnown(channelID, data?.user);
  const shelves = videoShelvesOf(user);
  const collections = collectionsOf(user);

  const hero = useScrollItemVisibility(isFocused, useTabsPanelCollapsedInsetTop());
  const scroll = useTabsPanelScroll(hero.onScroll);
  const paddingTop = useTabsPanelInsetTop() + (user?.stream ? spacing.s0200 : 0);

  const openVideo = useCallback(
    ({ id }: VideoCardNode) => {
      trackTap('video');
      hostNavigation.openVod(id);
    },
    [trackTap],
  );

  function openStream(): void {
    trackTap('live_stream');
    openTheatre(navigation, login, { ...user?.stream, channelId: channelID, medium: 'profile_videos' });
  }

  function viewAll(broadcastType: ListedVideoType): void {
    trackTap('view_all');
    const subtitle = formatMessage(videoTypeTitles[broadcastType]);
    navigation.navigate('VideosList', {
      channelID,
      broadcastType,
      sort: 'TIME',
      title: displayName,
      subtitle,
    });
  }

  function renderPlaceholder() {
    if (!user && loading) return <PanelLoading testID={`${testID}-loading`} />;
    if (!user || error)
      return <PanelError onRetry={() => refetch().catch(noop)} testID={`${testID}-error`} />;
    return (
      <PanelMessage
        title={formatMessage(messages.empty)}
        description={formatMessage(messages.emptyHint, { displayName })}
        testID={`${testID}-empty`}
      />
    );
  }

  return (
    <Animated.ScrollView
      {...scroll}
      onLayout={hero.onContainerLayout}
      contentContainerStyle={[styles.content, scroll.contentContainerStyle, { paddingTop }]}
      refreshControl={
        <PullToRefresh
          refreshing={refreshing}
          onRefresh={onRefresh}
          progressViewOffset={scroll.progressViewOffset}
        />
      }
      testID={testID}
    >
      {user?.stream && (
        <ChannelProfileLiveHeroCard
          stream={user.stream}
          active={hero.visible}
          onLayout={hero.onItemLayout}
          onPress={openStream}
        />
      )}
      {shelves.map(({ type, videos }) => (
        <VideoShelf key={type} title={formatMessage(videoTypeTitles[type])} onViewAll={() => viewAll(type)}>
          {videos.map((video) => (
            <CategoryVideoCard
              key={video.id}
              video={video}
              width={SHELF_VIDEO_CARD_WIDTH}
              hideOptions
              onPress={openVideo}
            />
          ))}
        </VideoShelf>
      ))}
      {collections.length > 0 && (
        <VideoShelf title={formatMessage(messages.collections)} isFocusable>
          {collections.map((collection) => (
            <CollectionCard key={collection.id} collection={collection} />
          ))}
        </VideoShelf>
      )}
      {shelves.length === 0 && collections.length === 0 && renderPlaceholder()}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({ content: { gap: spacing.s0100, paddingBottom: spacing.s0400 } });
