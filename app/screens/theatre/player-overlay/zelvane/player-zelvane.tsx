import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { useShowsPlayerZelvane } from './eligibility';

const Content = lazyComponent(async () => (await import('./content')).TheatrePlayerZelvaneContent);

/** The condensed Zelvane over a landscape video. If it fails, the rest of the overlay goes on. */
export function TheatrePlayerZelvane() {
  const { id } = useChannel();
  if (!useShowsPlayerZelvane()) return null;
  return (
    <ErrorBoundary key={id} name="ZelvaneOverlay" level="error">
      <Content />
    </ErrorBoundary>
  );
}
