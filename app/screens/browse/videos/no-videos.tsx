import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { CategoryTabFailure, CategoryTabMessage, TabSpinner, VideoGlowIllustration } from '../tab-message';

const messages = defineMessages({
  failed: { id: 'NoVideos.failed', defaultMessage: 'Videos didn’t load' },
  empty: { id: 'NoVideos.empty', defaultMessage: 'No videos here yet' },
});

interface NoVideosProps {
  loading: boolean;
  failed: boolean;
  onRetry(): void;
  testID: string;
}

/** What a list of videos shows in place of cards. */
export function NoVideos({ loading, failed, onRetry, testID }: NoVideosProps) {
  const { formatMessage } = useIntl();
  if (loading) return <TabSpinner />;
  return failed ? (
    <CategoryTabFailure
      illustration={<VideoGlowIllustration />}
      text={formatMessage(messages.failed)}
      onRetry={onRetry}
      testID={`${testID}-error`}
    />
  ) : (
    <CategoryTabMessage
      illustration={<VideoGlowIllustration />}
      text={formatMessage(messages.empty)}
      testID={`${testID}-empty`}
    />
  );
}
