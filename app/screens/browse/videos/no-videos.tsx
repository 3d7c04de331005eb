import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { CategoryTabMessage, TabSpinner, VideoGlowIllustration } from '../tab-message';

const messages = defineMessages({
  failed: { id: 'NoVideos.failed', defaultMessage: 'Videos didn’t load' },
  retry: { id: 'NoVideos.retry', defaultMessage: 'Try again' },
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
  return (
    <CategoryTabMessage
      illustration={<VideoGlowIllustration />}
      text={formatMessage(failed ? messages.failed : messages.empty)}
      action={failed ? { label: formatMessage(messages.retry), onPress: onRetry } : undefined}
      testID={`${testID}-${failed ? 'error' : 'empty'}`}
    />
  );
}
