import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import {
  ContentMetadataTag,
  defineMessages,
  IconRadioStation,
  lazyComponent,
  useTheme,
} from '#app/components';
import { useCardSheet } from '../../card-kit';
import { useFeedServices } from '../../context';
import type { StreamContent } from '../../model';
import { FeedCollaborationTag, normalizeStreamCollaboration } from './collaboration';

const messages = defineMessages({ coStreaming: { id: 'BG8ITE', defaultMessage: 'Co-Streaming' } });

const CollaboratorsSheet = lazyComponent(
  async () => (await import('./collaborators-sheet')).CollaboratorsSheet,
);
const CostreamersSheet = lazyComponent(
  async () => (await import('../../cards/menu/sheets')).FeedCostreamersSheet,
);

interface TagProps {
  stream: StreamContent;
  /** Called with the tag's name in analytics when the viewer taps it. */
  onTap(subsection: string): void;
}

/** Names the stream's guests, and opens their list. */
export function CollaborationTag({ stream: { broadcaster }, onTap }: TagProps) {
  const sheet = useCardSheet();
  const { displayUser, otherCount, allParticipants } = useMemo(
    () =>
      normalizeStreamCollaboration(broadcaster?.id ?? '', broadcaster?.channel?.collaboration?.collaborators),
    [broadcaster],
  );
  return (
    <>
      <FeedCollaborationTag
        displayUser={displayUser}
        otherCount={otherCount}
        onPress={() => {
          onTap('collaboration_tag');
          sheet.open();
        }}
        testID={`feed-collaboration-${broadcaster?.login}`}
      />
      {sheet.hasOpened && <CollaboratorsSheet {...sheet.props} participants={allParticipants} />}
    </>
  );
}

/** Marks a co-stream, and opens its roster. */
export function CostreamingTag({ stream, onTap }: TagProps) {
  const { formatMessage } = useIntl();
  const { openLiveChannel } = useFeedServices();
  const overlay = useTheme().appearance !== 'light';
  const sheet = useCardSheet();
  const login = stream.broadcaster?.login ?? '';
  return (
    <>
      <ContentMetadataTag
        overlay={overlay}
        icon={{ component: IconRadioStation }}
        onPress={() => {
          onTap('costreaming_tag');
          sheet.open();
        }}
        testID={`feed-costreaming-${login}`}
      >
        {formatMessage(messages.coStreaming)}
      </ContentMetadataTag>
      {sheet.hasOpened && (
        <CostreamersSheet
          {...sheet.props}
          channelLogin={login}
          onOpenChannel={(other) => openLiveChannel(other, {})}
        />
      )}
    </>
  );
}
