import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { BehaviorSubject } from 'rxjs';
import { PUBLIC_CLIENT_ID } from '#app/graphql';
import { DEBUG_TOOLS_ENABLED, usePlatform, useTrack } from '#app/platform';
import { PubsubClientProvider, type PushClient, TolvarClient, withDebugPubsubInjection } from '#app/pubsub';
import { useAuthOptional } from '#app/session';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';

interface PubsubProviderProps {
  client?: PushClient;
  clientId?: string;
  children?: ReactNode;
}

/** Gives the tree its push client, which follows the signed-in session by itself. */
export function PubsubProvider({
  client: given,
  clientId = PUBLIC_CLIENT_ID,
  children,
}: PubsubProviderProps) {
  const { logger } = usePlatform();
  const track = useTrack();
  const reportError = useReportErrorToSentryAndKavel();
  const token = useAuthOptional()?.token ?? null;
  const [tokens] = useState(() => new BehaviorSubject<string | null>(token));
  useEffect(() => tokens.next(token), [tokens, token]);

  const own = useMemo(() => {
    if (given) return null;
    return new TolvarClient({
      clientId,
      delegatorClientId: clientId,
      kavel: { track },
      logger: {
        updateSessionId() {},
        debug() {},
        error(error, message, context) {
          logger.log('error', message, error);
          const prefix = context?.topicPrefix?.split('.')[0];
          reportError(error, {
            level: 'warning',
            tags: { vx_error_type: 'pubsub', ...(prefix && { vx_pubsub_topic_prefix: prefix }) },
            additionalInfo: { message },
          });
        },
      },
      authToken$: tokens,
    });
  }, [given, clientId, track, logger, reportError, tokens]);
  // Nobody else has this client, so its socket needn't wait for another screen.
  useEffect(() => () => own?.close(), [own]);
  const client = useMemo(
    () => given ?? (own && DEBUG_TOOLS_ENABLED ? withDebugPubsubInjection(own) : own),
    [given, own],
  );

  return <PubsubClientProvider client={client}>{children}</PubsubClientProvider>;
}
