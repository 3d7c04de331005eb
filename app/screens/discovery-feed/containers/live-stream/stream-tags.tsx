import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ContentMetadataTag, defineMessages, IconBrowse, IconRadioStation, useTheme } from '#app/components';
import { hostNavigation } from '#app/host';
import { FeedContentLabelsTag } from '../../card-kit';
import { useFeedServices } from '../../context/feed-context';
import type { StreamContent } from '../../model';
import { FeedCollaborationTag, normalizeStreamCollaboration } from './collaboration';
import { TAG_ROW_HEIGHT } from './metrics';

const messages = defineMessages({ coStreaming: { id: 'BG8ITE', defaultMessage: 'Co-Streaming' } });

/** The category, with whom the channel streams, and what viewers should know before they watch. */
export function StreamTags({ stream }: { stream: StreamContent }) {
  const { formatMessage } = useIntl();
  const { navigation } = useFeedServices();
  const overlay = useTheme().appearance !== 'light';
  const { broadcaster, game, costreamDetails, contentClassificationLabels, contentPolicyProperties } = stream;
  const login = broadcaster?.login;
  const { displayUser, otherCount } = normalizeStreamCollaboration(
    broadcaster?.id ?? '',
    broadcaster?.channel?.collaboration?.collaborators,
  );
  return (
    <View style={styles.row}>
      <FeedContentLabelsTag
        contentLabels={contentClassificationLabels}
        hasBrandedContent={contentPolicyProperties?.hasBrandedContent === true}
        testID={`feed-ccl-${login}`}
      />
      <FeedCollaborationTag
        displayUser={displayUser}
        otherCount={otherCount}
        testID={`feed-collaboration-${login}`}
      />
      {costreamDetails?.role && (
        <ContentMetadataTag
          overlay={overlay}
          icon={{ component: IconRadioStation }}
          testID={`feed-costreaming-${login}`}
        >
          {formatMessage(messages.coStreaming)}
        </ContentMetadataTag>
      )}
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
