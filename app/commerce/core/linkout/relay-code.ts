import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { graphql } from '#app/graphql';
import { clock, getErrorMessage, useDeadline, useViewerId, useViewerVisit } from '#app/platform';
import { buildAuthHandoffUrl } from '#app/session';
import { withTimeout } from '../with-timeout';
import type { ResolvedCheckoutUrl } from './use-linkout';

export const REQUEST_RELAY_CODE_MUTATION = graphql(`
  mutation RequestRelayCode($input: RequestRelayCodeInput!) {
    requestRelayCode(input: $input) {
      relayCode
      error {
        code
      }
    }
  }
`);

/** How long opening a page waits for a relay code. After that, the page opens without one. */
const WAIT_MS = 5000;
/** How long a relay code is kept. The service accepts it for five minutes. */
const HOLD_MS = 240_000;

export interface RelayCodeResult {
  /** True if the viewer changed or the caller unmounted meanwhile: abandon the linkout without a report. */
  cancelled?: boolean;
  relayCode?: string;
  failureReason?: string;
}

async function requestCode(client: ApolloClient): Promise<RelayCodeResult> {
  try {
    const request = client.mutate({
      mutation: REQUEST_RELAY_CODE_MUTATION,
      variables: { input: { destination: 'SITE' } },
      fetchPolicy: 'no-cache',
    });
    const payload = (await withTimeout(request, WAIT_MS, 'timeout')).data?.requestRelayCode;
    return payload?.relayCode && !payload.error
      ? { relayCode: payload.relayCode }
      : { failureReason: payload?.error?.code ?? 'no relay code' };
  } catch (error) {
    return { failureReason: getErrorMessage(error) };
  }
}

/** The codes of one viewer. */
function createRelay(client: ApolloClient, isLoggedIn: boolean) {
  const held = createStore<{ code: string; expiresAt: number } | null>(() => null);
  let next: Promise<RelayCodeResult> | null = null;
  let isAttached = false;

  function drop() {
    next = null;
    held.setState(null, true);
  }
  function refresh() {
    drop();
    if (!isLoggedIn || !isAttached) return;
    const request = requestCode(client);
    next = request;
    void request.then(({ relayCode: code }) => {
      if (next !== request) return;
      if (code) held.setState({ code, expiresAt: clock().now() + HOLD_MS }, true);
      else next = null;
    });
  }
  async function resolve(): Promise<RelayCodeResult> {
    if (!isLoggedIn) return { failureReason: 'not logged in' };
    const isExpired = (held.getState()?.expiresAt ?? Number.POSITIVE_INFINITY) <= clock().now();
    const request = (!isExpired && next) || requestCode(client);
    // A code works only once, so this one is no longer held.
    drop();
    const result = await request;
    return isAttached ? result : { cancelled: true };
  }
  function attach() {
    isAttached = true;
    return () => {
      isAttached = false;
      drop();
    };
  }
  return { held, refresh, resolve, attach, drop };
}

/**
 * One-time codes that sign the viewer in on the website. With `prefetch` a code is held from mount on; pass it when a
 * URL is built from `relayCode` during render, and call `refreshRelayCode` after using that URL. Never log a code.
 */
export function useRelayCode(prefetch = false) {
  const client = useApolloClient();
  const isLoggedIn = useViewerId() !== null;
  const visit = useViewerVisit();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a code is for the viewer who asked for it
  const relay = useMemo(() => createRelay(client, isLoggedIn), [client, isLoggedIn, visit]);
  const held = useStore(relay.held);
  useEffect(() => relay.attach(), [relay]);
  useEffect(() => {
    if (prefetch) relay.refresh();
  }, [relay, prefetch]);
  useDeadline(held?.expiresAt ?? null, prefetch ? relay.refresh : relay.drop);
  return { relayCode: held?.code, resolveRelayCode: relay.resolve, refreshRelayCode: relay.refresh };
}

/**
 * Resolves the URL of the website's `path`, with a sign-in if a relay code is available. Encode the path's segments.
 */
export async function resolveHandoffUrl(
  resolveRelayCode: () => Promise<RelayCodeResult>,
  path: string,
  queryParameters: Record<string, unknown>,
): Promise<ResolvedCheckoutUrl> {
  const { cancelled, relayCode, failureReason } = await resolveRelayCode();
  if (cancelled) return { url: '', cancelled };
  return {
    url: buildAuthHandoffUrl(path, relayCode, { queryParameters }),
    ...(failureReason && { relayFailureReason: failureReason }),
  };
}
