import { lazyComponent } from '#app/components';
import { useControllerState } from '#app/platform';
import { type ActiveSda, type SdaState, sdaState } from '#app/player';
import { ErrorBoundary } from '#app/telemetry';
import { hasCreativeSize } from './layout';
import type { StreamDisplayAdSurfaceProps } from './types';

const Content = lazyComponent(async () => (await import('./surface-content')).SurfaceContent);

function adFor(state: SdaState, props: StreamDisplayAdSurfaceProps): ActiveSda | null {
  if (!props.enabled || !state.active) return null;
  if (!state.bid.creativeHtml || !hasCreativeSize(state.bid.width, state.bid.height)) return null;
  const pushesDown = state.mode === 'pushdown' && props.pushdownSlotAvailable;
  return pushesDown === (props.placement === 'belowPlayer') ? state : null;
}

/** Shows the live display ad if it belongs at this placement. The ad's code loads with the first ad. */
export function StreamDisplayAdSurface(props: StreamDisplayAdSurfaceProps) {
  const ad = adFor(useControllerState(sdaState, sdaState.getState), props);
  return (
    ad && (
      <ErrorBoundary name="StreamDisplayAd" level="error" fallback={null} resetKeys={[ad]}>
        <Content {...props} ad={ad} />
      </ErrorBoundary>
    )
  );
}
