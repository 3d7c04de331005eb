import { InFeatureNotification } from '#web/core-ui/notices';

/** A request that failed, shown beside the button that sends it again. */
export function FailureNotice({ text }: { text: string }) {
  return <InFeatureNotification type="error" message={{ title: text }} elevation={1} textAlign="start" />;
}
