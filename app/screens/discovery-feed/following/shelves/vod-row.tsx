/*
 * Draws a video row of the Following tab, with its preview, watch progress, channel and category,
 * and reports its impression and clicks. The exported component creates the image gates, gives
 * them to the latency tracker, and hands their settle callbacks down to the inner row, which
 * passes one to the preview and one to the avatar. Press handlers track the click first and then
 * navigate through the callbacks in the props. Layout events register the row with the parent, and
 * unmounting takes it out under the same id.
 */
import { memo, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  CoreImage,
  CoreText,
  formatDigitalDuration,
  formatPastRelativeDate,
  MediaCardStat,
  ProgressBar,
  useTheme,
} from '#app/components';
import { useNow } from '#app/platform';
import { resumeFraction, vodThumbnailUrl } from '#app/screens/shared/media-cards';
import { useFollowingRowImageGates } from '../impressions';
import {
  CATEGORY_A11Y_LABEL,
  CategoryLink,
  ChannelAvatar,
  type ImageSettlers,
  NameLine,
  PressableRow,
  type RowAction,
  RowLatency,
  rowMessages,
  useFollowingCardTracking,
} from '../rows';
import type { FollowingVod } from './fragments';

/**
 * Sets both the preview's width in the styles and the width of the image that is requested, so the
 * two can't drift apart. In a window 400 wide, the image is requested at 400 * 0.33 = 132, before
 * the pixel scale.
 */
const PREVIEW_SHARE = 0.33;
const LATENCY_NAMES = {
  row: 'FollowingVodRow',
  thumbnail: 'FollowingVodThumbnail',
  avatar: 'FollowingVodAvatar',
};

/**
 * The row calls the profile and category callbacks only with a non-empty login or slug, so they
 * need no check for an empty string.
 */
export interface VodNavigation {
  onOpenVod(videoId: string): void;
  onOpenProfile(login: string): void;
  onOpenCategory(slug: string): void;
}

interface VodRowProps extends VodNavigation {
  vod: FollowingVod;
  itemPosition: number;
  /**
   * Runs on each layout of the row, so the same id can arrive more than once. The parent decides
   * when to run onImpression, which sends the display event.
   */
  registerRow(id: string, event: LayoutChangeEvent, onImpression: () => void): void;
  unregisterRow(id: string): void;
  testID: string;
}

/**
 * The impression registry and the image gates both get this id. Video 42 becomes "vod-42".
 */
const rowIdOf = (vod: FollowingVod) => `vod-${vod.id}`;

function VodPreview({
  vod,
  onSettled,
  testID,
}: {
  vod: FollowingVod;
  /**
   * Runs when the image loads and also when it fails, so a broken thumbnail doesn't leave its gate
   * waiting.
   */
  onSettled?: () => void;
  testID: string;
}) {
  const { locale } = useIntl();
  const { colors } = useTheme();
  const { width, scale } = useWindowDimensions();
  const { lengthSeconds } = vod;
  // Null means that there is no bar. A fraction of 0 still draws an empty one, because the check
  // below is against null, and 0.25 becomes a bar value of 25.
  const watched = resumeFraction(vod.self?.viewingHistory?.position, lengthSeconds);
  return (
    <View aria-hidden style={[styles.preview, { backgroundColor: colors.backgroundElevation1 }]}>
      <CoreImage
        src={vodThumbnailUrl(vod.previewThumbnailURL, width * PREVIEW_SHARE, scale)}
        alt=""
        onLoad={onSettled}
        onError={onSettled}
        style={styles.image}
      />
      {!!lengthSeconds && (
        <View style={styles.duration}>
          <MediaCardStat>
            {formatDigitalDuration(locale, lengthSeconds, { unpaddedLeading: true })}
          </MediaCardStat>
        </View>
      )}
      {watched !== null && (
        <View style={styles.progress}>
          <ProgressBar size="xs" borderRadius="none" value={watched * 100} testID={`${testID}-progress`} />
        </View>
      )}
    </View>
  );
}

function VodRow(props: VodRowProps & ImageSettlers) {
  const { vod, itemPosition, registerRow, unregisterRow, testID } = props;
  const intl = useIntl();
  const now = useNow(60_000);
  const { owner, game, title, publishedAt } = vod;
  // An empty display name also falls back to the login, which ?? would not do.
  const displayName = owner?.displayName || owner?.login || '';
  const categoryName = game?.displayName;
  const published = publishedAt && formatPastRelativeDate(publishedAt, intl, now);

  const { trackDisplay, trackClick } = useFollowingCardTracking('continue_watching', {
    content: 'vod',
    itemPosition,
    channelID: owner?.id,
    gameID: game?.id,
    category: categoryName,
  });
  const rowId = rowIdOf(vod);
  // The cleanup runs on unmount and also when the row id changes, so a component that gets another
  // video removes the earlier id.
  useEffect(() => () => unregisterRow(rowId), [unregisterRow, rowId]);

  function openVod(): void {
    trackClick('video_thumbnail');
    props.onOpenVod(vod.id);
  }
  function openProfile(): void {
    trackClick('avatar');
    // The click is already tracked here, even if the channel has no login to open.
    if (owner?.login) props.onOpenProfile(owner.login);
  }
  function openCategory(): void {
    trackClick('category');
    if (game?.slug) props.onOpenCategory(game.slug);
  }

  // Without a category name this stays falsy, which also leaves out the category action below.
  const categoryLabel = categoryName && intl.formatMessage(CATEGORY_A11Y_LABEL, { categoryName });
  // The avatar and the category are press targets inside a pressable row. The same handlers are
  // offered here as named actions of the row itself.
  const actions: RowAction[] = [];
  if (owner) {
    const label = intl.formatMessage(rowMessages.openProfile, { displayName });
    actions.push({ name: 'openProfile', label, run: openProfile });
  }
  if (categoryLabel) actions.push({ name: 'openCategory', label: categoryLabel, run: openCategory });

  return (
    <PressableRow
      labelParts={[displayName, title, categoryLabel, published]}
      actions={actions}
      onPress={openVod}
      onLayout={(event) => registerRow(rowId, event, () => trackDisplay())}
      testID={testID}
    >
      <VodPreview vod={vod} onSettled={props.onThumbnailSettled} testID={testID} />
      <View style={styles.details}>
        {owner && (
          <NameLine name={displayName} onPressAvatar={openProfile}>
            <ChannelAvatar user={owner} onSettled={props.onAvatarSettled} />
          </NameLine>
        )}
        <CoreText color="alt" numberOfLines={1}>
          {title}
        </CoreText>
        <View style={styles.meta}>
          {!!categoryName && <CategoryLink name={categoryName} onPress={openCategory} />}
          {!!categoryName && !!published && (
            <CoreText type="caption" muted>
              ·
            </CoreText>
          )}
          <View>
            <CoreText type="caption" muted numberOfLines={1}>
              {published}
            </CoreText>
          </View>
        </View>
      </View>
    </PressableRow>
  );
}

/** A video that the viewer has begun. On the first screen its images hold up the page's load time. */
export const TrackedVodRow = memo(function TrackedVodRow({
  gatesAppLoad,
  ...props
}: VodRowProps & { gatesAppLoad: boolean }) {
  const { owner } = props.vod;
  // A row without an owner stays out of the first pass even when gatesAppLoad is set. An owner
  // without an image URL is declared as having no avatar image to wait for.
  const gates = useFollowingRowImageGates({
    id: rowIdOf(props.vod),
    inFirstPass: gatesAppLoad && !!owner,
    hasThumbnailImage: true,
    hasAvatarImage: !!owner?.profileImageURL,
  });
  return (
    <>
      <RowLatency names={LATENCY_NAMES} gates={gates} />
      <VodRow {...props} onThumbnailSettled={gates.settleThumbnail} onAvatarSettled={gates.settleAvatar} />
    </>
  );
});

/**
 * The overlays use start and end instead of left and right, so they switch sides in right-to-left
 * layouts.
 */
const styles = StyleSheet.create({
  preview: { width: `${PREVIEW_SHARE * 100}%`, aspectRatio: 16 / 9, borderRadius: 4, overflow: 'hidden' },
  image: { width: '100%', height: '100%' },
  duration: { position: 'absolute', end: 8, bottom: 4 },
  progress: { position: 'absolute', start: 0, end: 0, bottom: 0 },
  details: { flex: 1, gap: 1.5, marginStart: 4 },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
