/*
 * Draws the end of the feed's list while the next page loads or after it has failed.
 * FeedListFooter picks between the spinner, a notice with a retry and nothing; PagingFooter holds
 * its spinner back for a while in free scroll. Loading takes precedence over failure, so the
 * notice is hidden while a retry is loading.
 */
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, LoadFailure, LoadingSpinner } from '#app/components';
import { clock } from '#app/platform';
import { FREE_SCROLL_LOADING_SPINNER_DELAY_MS } from './constants';

const messages = defineMessages({
  failed: { id: 'Feed.moreFailed', defaultMessage: "The next channels didn't load" },
});

/** Shows that more is loading, unless it loads quickly. */
export function PagingFooter({ freeScroll, message }: { freeScroll: boolean; message?: string }) {
  const delay = freeScroll ? FREE_SCROLL_LOADING_SPINNER_DELAY_MS : 0;
  // Holds the delay that has run out, not a flag. When the delay changes, the old value no longer
  // matches, and the spinner hides until the new timer fires.
  const [shownDelay, setShownDelay] = useState<number | null>(null);
  useEffect(() => {
    if (delay === 0) return;
    const timer = clock().setTimeout(() => setShownDelay(delay), delay);
    // A page that loads within the delay unmounts this component, and its spinner is never seen.
    return () => clock().clearTimeout(timer);
  }, [delay]);
  if (delay !== 0 && shownDelay !== delay) return null;
  return (
    <View pointerEvents="none" style={styles.content}>
      <LoadingSpinner delay={0} />
      {message && (
        <CoreText type="caption" muted>
          {message}
        </CoreText>
      )}
    </View>
  );
}

/** The list's footer. Its height is constant: a moving end would trigger repeated page loads. */
export function FeedListFooter({
  freeScroll,
  isLoading,
  hasFailed,
  onRetry,
}: {
  freeScroll: boolean;
  isLoading: boolean;
  hasFailed: boolean;
  onRetry(): void;
}) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.footer}>
      {isLoading && <PagingFooter freeScroll={freeScroll} />}
      {hasFailed && !isLoading && (
        <LoadFailure text={formatMessage(messages.failed)} onRetry={onRetry} testID="feed-more-failed" />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { height: 96, justifyContent: 'center' },
  content: { alignItems: 'center', gap: 8 },
});
