import { StyleSheet, View } from 'react-native';
import { ContentMetadataTag, IconBrowse, useTheme } from '#app/components';
import { hostNavigation } from '#app/host';
import { useTrack } from '#app/platform';
import { trackContentClassificationClick } from '#app/screens/shared/content-labels';
import { FeedContentLabelsTag } from '../../card-kit';
import { useFeedServices } from '../../context/feed-context';
import { ChannelCommerceIndicatorTag } from '../../indicators';
import type { StreamContent } from '../../model';
import { TAG_ROW_HEIGHT } from './metrics';
import { CollaborationTag, CostreamingTag } from './partner-tags';

/** The category, with whom the channel streams, and what viewers should know before they watch. */
export function StreamTags({ stream, rowIndex }: { stream: StreamContent; rowIndex: number }) {
  const track = useTrack();
  const { navigation, tracking } = useFeedServices();
  const overlay = useTheme().appearance !== 'light';
  const { broadcaster, game, costreamDetails, contentClassificationLabels, contentPolicyProperties } = stream;
  const login = broadcaster?.login;
  const trackTap = (subsection: string) => tracking.trackItemClick(subsection, { itemPosition: rowIndex });

  function onCclTap(): void {
    trackTap('ccl');
    trackContentClassificationClick(track, {
      action: 'expand_disclosure',
      displayType: 'disclosure',
      channelID: broadcaster?.id,
      isLive: true,
      labelIds: contentClassificationLabels?.map(({ id }) => id),
      category: game?.displayName,
      broadcastId: stream.id,
    });
  }

  return (
    <View style={styles.row}>
      <FeedContentLabelsTag
        contentLabels={contentClassificationLabels}
        contentPolicies={stream.contentClassificationLabelPolicyProperties}
        channelDisplayName={broadcaster?.displayName}
        onCclTap={onCclTap}
        onPaidPromotionTap={() => trackTap('paid_promotion')}
        hasBrandedContent={contentPolicyProperties?.hasBrandedContent === true}
        testID={`feed-ccl-${login}`}
      />
      <ChannelCommerceIndicatorTag channelID={broadcaster?.id} testID={`feed-commerce-${login}`} />
      <CollaborationTag stream={stream} onTap={trackTap} />
      {costreamDetails?.role && <CostreamingTag stream={stream} onTap={trackTap} />}
      {game?.displayName && (
        <ContentMetadataTag
          overlay={overlay}
          icon={{ component: IconBrowse }}
          // Without a host there is no directory to go to.
          onPress={
            hostNavigation.isAvailable && game.slug
              ? () => navigation.openCategory(game.slug ?? '')
              : undefined
          }
        >
          {game.displayName}
        </ContentMetadataTag>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Tags that don't fit wrap onto a clipped line.
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, height: TAG_ROW_HEIGHT, overflow: 'hidden' },
});
