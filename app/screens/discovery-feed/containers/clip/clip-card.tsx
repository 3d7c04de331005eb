import { useMemo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Avatar, CoreImage, CoreText, commonColors, ThemeRegion } from '../../../../components';
import { getNetworkType } from '../../../../platform';
import {
  type PlayerContent,
  selectClipRendition,
  signClipRenditionUrl,
  VideoPlayer,
} from '../../../../player';
import { feedMuted } from '../../../../settings';
import { useStorage } from '../../../../storage';
import { FeedBottomScrim } from '../../card-kit';
import { BroadcasterName, FeedPlayOverlay, StreamThumbnailPlaceholder } from '../../cards';
import { useFeedAutoplayDisabled, useTapToPlay } from '../../focus';
import { type FeedNodeOf, getDisplayedAsset } from '../../model';
import { type FeedContainerProps, useFeedServices, useFeedVisible } from '../feed-context';

function ClipPlayback({ url }: { url: string }) {
  const { value: muted } = useStorage(feedMuted);
  const content = useMemo<PlayerContent>(() => ({ type: 'url', url }), [url]);
  const behaviors = useMemo(() => ({ muted, autoplay: true, resizeMode: 'contain' as const }), [muted]);
  // A clip runs again from the start.
  const [run, setRun] = useState(0);
  return (
    <VideoPlayer
      key={run}
      style={StyleSheet.absoluteFill}
      content={content}
      behaviors={behaviors}
      onPlaybackStateChanged={(state) => {
        if (state === 'ended') setRun(run + 1);
      }}
      testID="feed-clip-player"
    />
  );
}

/** One clip as high as the screen. A tap holds it. */
export function FeedClipCard({ node, container }: FeedContainerProps<FeedNodeOf<'FeedClip'>>) {
  const { tracking } = useFeedServices();
  const isVisible = useFeedVisible();
  const isAutoplayOff = useFeedAutoplayDisabled();
  const { active } = container.role;
  const [isTapped, start] = useTapToPlay(active);
  const [isPaused, setPaused] = useState(false);
  const clip = node.content;
  if (!clip) return null;
  const { broadcaster, game, title, playbackAccessToken } = clip;
  const asset = getDisplayedAsset(clip.assets, 'portrait');
  const rendition = selectClipRendition(asset, getNetworkType() === 'cellular');
  const url = signClipRenditionUrl(rendition, playbackAccessToken);
  const isHeld = (isAutoplayOff && !isTapped) || isPaused;
  const toggle = () => {
    tracking.trackItemClick(isPaused ? 'resume' : 'pause', { itemPosition: container.index });
    setPaused(!isPaused);
  };
  return (
    <ThemeRegion theme="overlay" style={[styles.card, { height: container.itemHeight }]}>
      {asset?.thumbnailURL ? (
        <CoreImage src={asset.thumbnailURL} alt="" resizeMode="contain" style={styles.fill} />
      ) : (
        <StreamThumbnailPlaceholder />
      )}
      {active && isVisible && url && !isHeld && <ClipPlayback url={url} />}
      <FeedBottomScrim />
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={toggle}
        accessibilityRole="button"
        accessibilityLabel={title ?? undefined}
        testID={`feed-clip-${clip.slug}`}
      />
      {active && isHeld && (
        <FeedPlayOverlay
          onPlay={() => {
            setPaused(false);
            start();
          }}
        />
      )}
      <View pointerEvents="none" style={styles.text}>
        <View style={styles.name}>
          <Avatar size={32} alt="" userLogin={broadcaster?.login} src={broadcaster?.profileImageURL} />
          <BroadcasterName
            displayName={broadcaster?.displayName ?? ''}
            login={broadcaster?.login ?? ''}
            shrinkName
          />
        </View>
        <CoreText numberOfLines={2}>{title}</CoreText>
        {game?.displayName && <CoreText color="alt">{game.displayName}</CoreText>}
      </View>
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', overflow: 'hidden', backgroundColor: commonColors.black },
  fill: { width: '100%', height: '100%' },
  text: { position: 'absolute', left: 12, right: 64, bottom: 20, gap: 6 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
