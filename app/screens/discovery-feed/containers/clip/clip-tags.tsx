import { useMemo } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { ContentMetadataTag, IconBrowse, useOpenSheet } from '#app/components';
import { hostNavigation } from '#app/host';
import { useTrack } from '#app/platform';
import { trackContentClassificationClick } from '#app/screens/shared/content-labels';
import { FeedContentLabelsTag, NestedHorizontalScrollGuard } from '../../card-kit';
import { useFeedServices } from '../../context';
import { CollaboratorsSheet, FeedCollaborationTag, normalizeStreamCollaboration } from '../live-stream';
import type { ClipRow } from './clip-row';

/** A clip's content labels, guests and category, in a row that scrolls sideways. */
export function ClipTags({ clip, onItemClick }: ClipRow) {
  const { slug, broadcaster, game, stagemateGuests, contentClassificationLabels: labels } = clip;
  const track = useTrack();
  const { navigation } = useFeedServices();
  const openSheet = useOpenSheet();
  const { displayUser, otherCount, allParticipants } = useMemo(
    () =>
      normalizeStreamCollaboration(
        broadcaster?.id ?? '',
        stagemateGuests?.map((user) => ({ user })),
      ),
    [broadcaster, stagemateGuests],
  );
  if (!displayUser && !game && !labels?.length) return null;

  function onCclTap(): void {
    onItemClick('ccl');
    trackContentClassificationClick(track, {
      action: 'expand_disclosure',
      displayType: 'disclosure',
      channelID: broadcaster?.id,
      isLive: false,
      labelIds: labels?.map(({ id }) => id),
      category: game?.displayName,
    });
  }
  // Without a host there is no directory to go to.
  const categorySlug = hostNavigation.isAvailable ? game?.slug : undefined;

  return (
    <NestedHorizontalScrollGuard style={styles.tagScroll}>
      <ScrollView
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        style={styles.row}
        contentContainerStyle={styles.tags}
        testID={`feed-clip-tags-row-${slug}`}
      >
        <FeedContentLabelsTag
          contentLabels={labels}
          contentPolicies={clip.contentClassificationLabelPolicyProperties}
          channelDisplayName={broadcaster?.displayName}
          onCclTap={onCclTap}
          testID={`feed-clip-ccl-${slug}`}
        />
        <FeedCollaborationTag
          displayUser={displayUser}
          otherCount={otherCount}
          onPress={() => {
            onItemClick('collaboration_tag');
            openSheet(CollaboratorsSheet, slug ?? '', { participants: allParticipants });
          }}
          testID={`feed-clip-collaboration-${slug}`}
        />
        {game?.displayName && (
          <ContentMetadataTag
            overlay
            icon={{ component: IconBrowse }}
            onPress={categorySlug ? () => navigation.openCategory(categorySlug) : undefined}
            testID={`feed-clip-category-${slug}`}
          >
            {game.displayName}
          </ContentMetadataTag>
        )}
      </ScrollView>
    </NestedHorizontalScrollGuard>
  );
}

const styles = StyleSheet.create({
  tagScroll: { alignSelf: 'flex-start', maxWidth: '100%' },
  // A row that grows would be as high as the buttons beside it on a phone, and lift the channel's name over the video.
  row: { flexGrow: 0 },
  tags: { gap: 4 },
});
