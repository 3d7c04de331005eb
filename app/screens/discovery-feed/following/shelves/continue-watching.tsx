import { memo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages } from '#app/components';
import { useFollowingSectionImpressions } from '../impressions';
import {
  FOLLOWING_ROW_VERTICAL_PADDING,
  FOLLOWING_SECTION_GAP,
  FOLLOWING_SECTION_HEADER_GAP,
} from '../layout';
import { SectionHeading } from '../rows';
import type { ShelvesData } from './fragments';
import { TrackedVodRow, type VodNavigation } from './vod-row';

const messages = defineMessages({ heading: { id: 'QA/WU8', defaultMessage: 'Continue Watching' } });

interface ContinueWatchingProps extends VodNavigation {
  data: ShelvesData | null | undefined;
  /** The users that the viewer has blocked. Their broadcasts are left out. */
  blockedIds: ReadonlySet<string>;
  gatesAppLoad?: boolean;
  testID?: string;
}

/** The past broadcasts that the viewer has begun. Renders nothing without any. */
export const FollowingContinueWatching = memo(function FollowingContinueWatching({
  data,
  blockedIds,
  gatesAppLoad = false,
  testID,
  ...navigation
}: ContinueWatchingProps) {
  const { formatMessage } = useIntl();
  const { sectionOnLayout, listOnLayout, registerRow, unregisterRow } = useFollowingSectionImpressions();
  const videos = data?.user?.viewedVideos?.edges?.flatMap((edge) => (edge?.node?.id ? edge.node : [])) ?? [];
  const vods = videos.filter(({ owner }) => !owner || !blockedIds.has(owner.id));
  if (vods.length === 0) return null;
  return (
    <View onLayout={sectionOnLayout} testID={testID}>
      <SectionHeading>{formatMessage(messages.heading)}</SectionHeading>
      <View onLayout={listOnLayout} style={styles.list} testID={testID && `${testID}-list`}>
        {vods.map((vod, index) => (
          <TrackedVodRow
            key={vod.id}
            {...navigation}
            vod={vod}
            itemPosition={index}
            gatesAppLoad={gatesAppLoad}
            registerRow={registerRow}
            unregisterRow={unregisterRow}
            testID={`following-vod-${vod.owner?.login ?? index}`}
          />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  list: {
    marginTop: FOLLOWING_SECTION_HEADER_GAP - FOLLOWING_ROW_VERTICAL_PADDING,
    marginBottom: FOLLOWING_SECTION_GAP,
  },
});
