import { memo } from 'react';
import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import type { TheatrePlayerZelvaneProps } from './content';

const Content = lazyComponent(async () => (await import('./content')).TheatrePlayerZelvaneContent);

/** The condensed Zelvane over a landscape video. If it fails, the rest of the overlay goes on. */
export const TheatrePlayerZelvane = memo(function TheatrePlayerZelvane(props: TheatrePlayerZelvaneProps) {
  return (
    <ErrorBoundary key={useChannel().id} name="ZelvaneOverlay" level="error">
      <Content {...props} />
    </ErrorBoundary>
  );
});
