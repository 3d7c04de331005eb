/*
 * Turns a video from the query into a ChatCard with the date of publication and the owner as its
 * description. Until there is a video it shows the card's loading state.
 */
import { useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import { ChatCard } from './chat-card';
import type { ChatCardVideo } from './queries';

const messages = defineMessages({
  video: { id: 'ChatCard.video', defaultMessage: 'Video' },
});

const DATE = { year: 'numeric', month: 'short', day: 'numeric' } as const;

export interface VideoChatCardProps {
  video?: ChatCardVideo | null;
  loading?: boolean;
  onPress?: () => void;
  testID?: string;
}

export function VideoChatCard({
  video,
  loading = false,
  onPress,
  testID = 'video-chat-card',
}: VideoChatCardProps) {
  const intl = useIntl();
  if (loading || !video) return <ChatCard loading testID={testID} />;
  // A missing date is parsed as an empty string, which gives NaN just as an unreadable date does.
  // Both become an empty fact that the filter below drops, so the description is then the owner's
  // name alone, without a separator.
  const published = Date.parse(video.publishedAt ?? '');
  const facts = [Number.isNaN(published) ? '' : intl.formatDate(published, DATE), video.owner?.displayName];
  return (
    <ChatCard
      testID={testID}
      onPress={onPress}
      header={
        <CoreText type="caption" color="alt-2" testID={`${testID}-eyebrow`}>
          {intl.formatMessage(messages.video)}
        </CoreText>
      }
      data={{
        title: video.title ?? '',
        thumbnailURL: video.previewThumbnailURL,
        description: facts.filter(Boolean).join(' · '),
      }}
    />
  );
}
