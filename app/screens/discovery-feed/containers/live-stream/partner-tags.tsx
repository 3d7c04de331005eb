import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import {
  ContentMetadataTag,
  defineMessages,
  IconRadioStation,
  useOpenSheet,
  useTheme,
} from '#app/components';
import { takesPart } from '#app/screens/shared/collaboration/guests';
import { cardSheet } from '../../card-kit';
import type { StreamContent } from '../../model';
import { FeedCollaborationTag, normalizeStreamCollaboration } from './collaboration';

const messages = defineMessages({ coStreaming: { id: 'BG8ITE', defaultMessage: 'Co-Streaming' } });

export const CollaboratorsSheet = cardSheet(
  async () => (await import('./collaborators-sheet')).CollaboratorsSheet,
);
const CostreamersSheet = cardSheet(
  async () => (await import('../../cards/menu/sheets')).FeedCostreamersSheet,
);

interface TagProps {
  stream: StreamContent;
  /** Called with the tag's name in analytics when the viewer taps it. */
  onTap(subsection: string): void;
}

/** Names the stream's guests, and opens their list. */
export function CollaborationTag({ stream: { broadcaster }, onTap }: TagProps) {
  const openSheet = useOpenSheet();
  const { displayUser, otherCount, allParticipants } = useMemo(
    () =>
      normalizeStreamCollaboration(
        broadcaster?.id ?? '',
        broadcaster?.channel?.collaboration?.collaborators?.filter(takesPart),
      ),
    [broadcaster],
  );
  return (
    <FeedCollaborationTag
      displayUser={displayUser}
      otherCount={otherCount}
      onPress={() => {
        onTap('collaboration_tag');
        openSheet(CollaboratorsSheet, broadcaster?.id ?? '', { participants: allParticipants });
      }}
      testID={`feed-collaboration-${broadcaster?.login}`}
    />
  );
}

/** Marks a co-stream, and opens its roster. */
export function CostreamingTag({ stream, onTap }: TagProps) {
  const { formatMessage } = useIntl();
  const overlay = useTheme().appearance !== 'light';
  const openSheet = useOpenSheet();
  const login = stream.broadcaster?.login ?? '';
  return (
    <ContentMetadataTag
      overlay={overlay}
      icon={{ component: IconRadioStation }}
      onPress={() => {
        onTap('costreaming_tag');
        openSheet(CostreamersSheet, login, { channelLogin: login });
      }}
      testID={`feed-costreaming-${login}`}
    >
      {formatMessage(messages.coStreaming)}
    </ContentMetadataTag>
  );
}
