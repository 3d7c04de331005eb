import { useCallback, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Avatar, CoreImage, CoreText, commonColors, GradientScrim, ThemeRegion } from '#app/components';
import type { PlaybackState, PlayerAPI, PlayerContent } from '#app/player';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';
import { fsStyles, useCardLayout, useIsCardObstructed } from '../../card-kit';
import {
  BroadcasterName,
  FeedMuteButton,
  FeedPlayOverlay,
  StreamLoadingSpinner,
  StreamThumbnailPlaceholder,
} from '../../cards';
import { CardPlayer, type CardView, clipMedia, pickClipSourceUrl } from '../../cards/playback';
import { FeedLinksContext } from '../../context';
import { type FeedContainerProps, useFeedServices, useFeedVisible } from '../../context/feed-context';
import { useFeedAutoplayDisabled, useFeedRowRole, useTapToPlay } from '../../focus';
import { type ClipContent, type FeedNodeOf, getDisplayedAsset, referralForClip } from '../../model';
import { FeedCardMenu } from '../card-menu';
import { ClipStreak } from './clip-streak';

type Fit = 'cover' | 'contain';

/** The scrim's share of the card's height. */
const SCRIM_SHARE = 0.35;

function ClipPlayback({
  view,
  url,
  fit,
  isPaused,
}: {
  view: CardView;
  url: string;
  fit: Fit;
  isPaused: boolean;
}) {
  const { value: muted } = useStorage(feedMuted);
  const [state, setState] = useState<PlaybackState>('loading');
  const player = useRef<PlayerAPI | null>(null);
  const content = useMemo<PlayerContent>(() => ({ type: 'url', url }), [url]);
  const behaviors = useMemo(() => ({ muted, autoplay: true, resizeMode: fit }), [muted, fit]);
  const onInit = useCallback((api: PlayerAPI) => {
    player.current = api;
  }, []);
  const onPlaybackStateChanged = useCallback((next: PlaybackState) => {
    setState(next);
    if (next !== 'ended') return;
    player.current?.seek(0);
    player.current?.play();
  }, []);
  useEffect(() => {
    if (!isPaused) return;
    player.current?.pause();
    return () => player.current?.play();
  }, [isPaused]);
  return (
    <>
      <CardPlayer
        view={view}
        content={content}
        behaviors={behaviors}
        onInit={onInit}
        onPlaybackStateChanged={onPlaybackStateChanged}
        testID="feed-clip-player"
      />
      <StreamLoadingSpinner loading={state === 'loading' || state === 'buffering'} />
    </>
  );
}

/** The player and tap handling, mounted only for the active clip. */
function ActiveClip({ clip, url, fit, index }: { clip: ClipContent; url: string; fit: Fit; index: number }) {
  const { tracking } = useFeedServices();
  const isVisible = useFeedVisible();
  const { chromeBottom } = useCardLayout();
  const isAutoplayOff = useFeedAutoplayDisabled();
  const [isTapped, start] = useTapToPlay(isVisible);
  const [isPaused, setPaused] = useState(false);
  const isObstructed = useIsCardObstructed();
  const view: CardView = {
    media: clipMedia(clip, getDisplayedAsset(clip.assets, 'portrait')),
    index,
    isTapped,
    referral: referralForClip(useContext(FeedLinksContext).referral, clip.slug),
  };
  const isWaiting = isAutoplayOff && !isTapped;
  const toggle = () => {
    tracking.trackItemClick(isPaused ? 'resume' : 'pause', { itemPosition: index });
    setPaused(!isPaused);
  };
  const onPress = isWaiting ? start : toggle;
  return (
    <>
      {isVisible && !isWaiting && (
        <ClipPlayback view={view} url={url} fit={fit} isPaused={isPaused || isObstructed} />
      )}
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onPress}
        accessibilityRole="button"
        accessibilityLabel={clip.title ?? undefined}
        testID={`feed-clip-${clip.slug}`}
      />
      {(isWaiting || isPaused) && <FeedPlayOverlay onPlay={onPress} />}
      <View style={[fsStyles.livePillWrapper, { marginTop: chromeBottom }]}>
        <FeedMuteButton />
      </View>
    </>
  );
}

function ClipMaker({ clip, index }: { clip: ClipContent; index: number }) {
  const { tracking, navigation } = useFeedServices();
  const { id, login, displayName, profileImageURL } = clip.broadcaster ?? {};
  if (!login) return null;
  const open = () => {
    tracking.trackItemClick('channel', { itemPosition: index });
    navigation.openChannel(login, 'channel', id);
  };
  return (
    <Pressable
      style={styles.maker}
      onPress={open}
      accessibilityRole="link"
      accessibilityLabel={displayName ?? login}
      testID={`feed-clip-channel-${login}`}
    >
      <Avatar size={32} alt="" userLogin={login} src={profileImageURL} />
      <BroadcasterName displayName={displayName ?? login} login={login} shrinkName />
    </Pressable>
  );
}

/** One full-height clip. A tap pauses it. */
export function FeedClipCard({ node, container }: FeedContainerProps<FeedNodeOf<'FeedClip'>>) {
  const { index, feedTab, itemHeight } = container;
  const { active } = useFeedRowRole(index, feedTab);
  const { listWidth, isBeside } = useCardLayout();
  const clip = node.content;
  if (!clip) return null;
  const { game, title, playbackAccessToken } = clip;
  const asset = getDisplayedAsset(clip.assets, 'portrait');
  const url = pickClipSourceUrl(asset, playbackAccessToken);
  const aspect = asset?.aspectRatio ?? 1;
  const isPortrait = aspect < 1;
  const fit = isPortrait && !isBeside ? 'cover' : 'contain';
  // A portrait clip on a wide screen leaves the text room of its own.
  const textWidth = isPortrait && isBeside ? (listWidth - itemHeight * aspect) / 2 : undefined;
  return (
    <ThemeRegion theme="overlay" style={[styles.card, { height: itemHeight }]}>
      {asset?.thumbnailURL ? (
        <CoreImage src={asset.thumbnailURL} alt="" resizeMode={fit} style={styles.fill} />
      ) : (
        <StreamThumbnailPlaceholder />
      )}
      {active && url && <ActiveClip clip={clip} url={url} fit={fit} index={index} />}
      {textWidth === undefined && <GradientScrim height={itemHeight * SCRIM_SHARE} />}
      <View pointerEvents="box-none" style={[styles.text, { width: textWidth ?? '100%' }]}>
        <ClipStreak clip={clip} isActive={active} />
        <ClipMaker clip={clip} index={index} />
        <View pointerEvents="none" style={styles.lines}>
          <CoreText numberOfLines={2}>{title}</CoreText>
          {game?.displayName && (
            <CoreText color="alt" numberOfLines={1}>
              {game.displayName}
            </CoreText>
          )}
        </View>
      </View>
      <View style={styles.menu}>
        <FeedCardMenu node={node} container={container} testID={`feed-menu-${clip.slug}`} />
      </View>
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', overflow: 'hidden', backgroundColor: commonColors.black },
  fill: { width: '100%', height: '100%' },
  text: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    paddingLeft: 12,
    paddingRight: 52,
    paddingBottom: 20,
    gap: 6,
  },
  menu: { position: 'absolute', right: 12, bottom: 20 },
  lines: { gap: 6 },
  maker: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', maxWidth: '100%', gap: 8 },
});
