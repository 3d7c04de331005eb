import { type Ref, useEffect, useMemo, useState } from 'react';
import { clock, usePlatform } from '#app/platform';
import { buildDelegatorClientIdJS } from '../bridge';
import { PortalLoadingCover } from '../frame';
import { usePortalIdentity } from '../identity';
import type { PortalConfig } from './config';
import { PortalWebViewContent, type PortalWebViewHandle } from './content';

const IDENTITY_TIMEOUT_MS = 5000;

export interface PortalWebViewProps<Outcome> {
  config: PortalConfig<Outcome>;
  /** Called for every outcome; a page may send several. */
  onOutcome(outcome: Outcome): void;
  ref?: Ref<PortalWebViewHandle>;
}

/**
 * Shows a page of the service's site, signed in as the viewer. If the viewer's identity is late, the page opens
 * without it and is loaded again when it arrives.
 */
export function PortalWebView<Outcome>({ config, onOutcome, ref }: PortalWebViewProps<Outcome>) {
  const { identity, ready } = usePortalIdentity(config.identityMode === 'required');
  const { delegatorClientId } = usePlatform().session;
  const delegatorJS = useMemo(() => buildDelegatorClientIdJS(delegatorClientId), [delegatorClientId]);
  const flowJS = useMemo(() => config.buildInjectedJS(identity), [config, identity]);

  const [hasTimedOut, setTimedOut] = useState(false);
  useEffect(() => {
    if (ready) return;
    const timer = clock().setTimeout(() => setTimedOut(true), IDENTITY_TIMEOUT_MS);
    return () => clock().clearTimeout(timer);
  }, [ready]);

  if (!ready && !hasTimedOut) return <PortalLoadingCover testID={config.loadingTestID} />;
  return (
    <PortalWebViewContent
      key={ready ? 'ready' : 'pending'}
      ref={ref}
      uri={config.uri}
      injectedJS={`${delegatorJS}\n${flowJS}`}
      config={config}
      onOutcome={onOutcome}
    />
  );
}
