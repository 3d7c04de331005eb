import { useEffect, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, radii, useSnackbar } from '#app/components';
import { useClipsPagerGrid } from '#app/host';
import { PortraitClipTile } from '#app/screens/shared/media-cards/clips';
import type { ChannelProfileHomeData } from '../data';
import { useChannelProfileHomeTracking } from '../visibility';

export const CLIP_TILE_SIZE = { width: 112, height: 199 };

const messages = defineMessages({
  failed: { id: 'ProfileHome.clipFailed', defaultMessage: 'This clip could not be opened.' },
});

const noFurtherPage = async () => ({ slugs: [], hasMore: false });

interface ClipTilesProps {
  clips: ChannelProfileHomeData['curatedClips'];
  /** The shelf's name, for the host's analytics. */
  source: string;
  /** Whether the shelf has been on screen. Only then does the host prefetch its clips. */
  hasBeenSeen: boolean;
}

/** A shelf's clips. A tile opens them in the host's pager. */
export function ClipTiles({ clips, source, hasBeenSeen }: ClipTilesProps) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { trackClick } = useChannelProfileHomeTracking();
  const slugs = useMemo(() => clips.map(({ id, slug }) => slug ?? id), [clips]);
  const pager = useClipsPagerGrid({
    medium: 'profile_home',
    source,
    fetchNextPage: noFurtherPage,
    onOpenFailed: () => addSnackbar({ type: 'error', message: formatMessage(messages.failed) }),
  });

  useEffect(() => {
    if (hasBeenSeen) pager.onPageLoaded(slugs);
  }, [hasBeenSeen, pager, slugs]);

  function open(index: number): void {
    trackClick('clip_cell');
    pager.open(slugs, index);
  }

  return clips.map((clip, index) => (
    <View key={clip.id} style={styles.tile}>
      <PortraitClipTile clip={clip} {...CLIP_TILE_SIZE} onPress={() => open(index)} />
    </View>
  ));
}

const styles = StyleSheet.create({ tile: { borderRadius: radii.medium, overflow: 'hidden' } });
