import { defineMessages, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ContentMetadataTag, IconBrowse, IconRadioStation, useTheme } from '../../../../components';
import { hostNavigation } from '../../../../host';
import type { StreamContent } from '../../model';
import { useFeedServices } from '../feed-context';
import { FeedCollaborationTag, normalizeStreamCollaboration } from './collaboration';
import { TAG_ROW_HEIGHT } from './metrics';

const messages = defineMessages({ coStreaming: { id: 'BG8ITE', defaultMessage: 'Co-Streaming' } });

/** The category, with whom the channel streams, and what viewers should know before they watch. */
export function StreamTags({ stream }: { stream: StreamContent }) {
  const { formatMessage } = useIntl();
  const { navigation } = useFeedServices();
  const overlay = useTheme().appearance !== 'light';
  const { broadcaster, game, costreamDetails, contentClassificationLabels: labels } = stream;
  const login = broadcaster?.login;
  const { displayUser, otherCount } = normalizeStreamCollaboration(
    broadcaster?.id ?? '',
    broadcaster?.channel?.collaboration?.collaborators,
  );
  const label = labels?.[0]?.localizedName;
  return (
    <View style={styles.row}>
      {label && (
        <ContentMetadataTag overlay={overlay} testID={`feed-ccl-${login}`}>
          {labels.length > 1 ? `${label} +${labels.length - 1}` : label}
        </ContentMetadataTag>
      )}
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
  row: { flexDirection: 'row', gap: 4, height: TAG_ROW_HEIGHT, overflow: 'hidden' },
});
