import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import {
  Avatar,
  CoreText,
  commonColors,
  defineMessages,
  formatCompactNumber,
  formatDigitalDuration,
  GradientScrim,
  MediaCardStat,
  radii,
  ThemeRegion,
  useLivePicture,
} from '#app/components';
import { LiveBadge } from '../../cards';
import { CardPoster } from '../../cards/playback';
import { type ClipContent, getDisplayedAsset, type StreamContent, useViewerCount } from '../../model';
import { type CellPlayerProps, ClipCellPlayer, StreamCellPlayer } from './cell-players';

const messages = defineMessages({
  clip: { id: 'FeedShelf.openClip', defaultMessage: 'Clip of {displayName}: {title}' },
  stream: { id: 'FeedShelf.openStream', defaultMessage: '{displayName}, live: {title}' },
});

const SCRIM_HEIGHT = 120;

export interface CellProps {
  size: { width: number; height: number };
  /** The props of the cell's player. Given only to the cell that plays. */
  playing?: CellPlayerProps;
  /** The row whose wait ends with this cell's poster. */
  waitingRowId?: string;
  onPress(): void;
}

interface CellFrameProps extends Omit<CellProps, 'playing'> {
  channel:
    | { login?: string | null; displayName?: string | null; profileImageURL?: string | null }
    | null
    | undefined;
  title: string;
  titleLines: number;
  label: string;
  poster: string | null | undefined;
  badges: ReactNode;
  testID: string;
  children: ReactNode;
}

function CellFrame({ size, channel, poster, waitingRowId, onPress, testID, ...cell }: CellFrameProps) {
  return (
    <Pressable
      style={[styles.cell, size]}
      onPress={onPress}
      accessibilityRole="link"
      accessibilityLabel={cell.label}
      testID={testID}
    >
      <CardPoster url={poster} waitingRowId={waitingRowId} />
      {cell.children}
      <GradientScrim height={SCRIM_HEIGHT} />
      <ThemeRegion theme="overlay" style={styles.overlay}>
        <View style={styles.row}>{cell.badges}</View>
        <View style={styles.caption}>
          <CoreText bold numberOfLines={cell.titleLines}>
            {cell.title}
          </CoreText>
          <View style={styles.row}>
            <Avatar size={20} alt="" userLogin={channel?.login} src={channel?.profileImageURL} />
            <View style={styles.name}>
              <CoreText type="caption" numberOfLines={1}>
                {channel?.displayName ?? channel?.login}
              </CoreText>
            </View>
          </View>
        </View>
      </ThemeRegion>
    </Pressable>
  );
}

export function FeedClipPreviewCell({ clip, playing, ...cell }: CellProps & { clip: ClipContent }) {
  const { formatMessage, locale } = useIntl();
  const { broadcaster, durationSeconds } = clip;
  const title = clip.title ?? '';
  const asset = getDisplayedAsset(clip.assets, 'portrait');
  return (
    <CellFrame
      {...cell}
      channel={broadcaster}
      title={title}
      titleLines={2}
      label={formatMessage(messages.clip, { displayName: broadcaster?.displayName ?? '', title })}
      poster={asset?.thumbnailURL}
      badges={
        durationSeconds ? (
          <MediaCardStat>
            {formatDigitalDuration(locale, durationSeconds, { unpaddedLeading: true })}
          </MediaCardStat>
        ) : null
      }
      testID={`feed-shelf-clip-${clip.slug}`}
    >
      {playing && <ClipCellPlayer {...playing} clip={clip} asset={asset} />}
    </CellFrame>
  );
}

export function FeedStreamPreviewCell({ stream, playing, ...cell }: CellProps & { stream: StreamContent }) {
  const intl = useIntl();
  const { broadcaster } = stream;
  const title = broadcaster?.broadcastSettings?.title ?? '';
  const viewers = useViewerCount(stream);
  return (
    <CellFrame
      {...cell}
      channel={broadcaster}
      title={title}
      titleLines={1}
      label={intl.formatMessage(messages.stream, { displayName: broadcaster?.displayName ?? '', title })}
      poster={useLivePicture(stream.previewImageURL)}
      badges={
        <>
          <LiveBadge />
          <MediaCardStat>{formatCompactNumber(intl, viewers)}</MediaCardStat>
        </>
      }
      testID={`feed-shelf-stream-${broadcaster?.login}`}
    >
      {playing && broadcaster?.login && <StreamCellPlayer {...playing} stream={stream} />}
    </CellFrame>
  );
}

const styles = StyleSheet.create({
  cell: { overflow: 'hidden', borderRadius: radii.large, backgroundColor: commonColors.hintedGrey1 },
  overlay: {
    position: 'absolute',
    inset: 0,
    padding: 8,
    justifyContent: 'space-between',
    backgroundColor: 'transparent',
  },
  caption: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
});
