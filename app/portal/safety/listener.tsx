import { useQuery } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { UNBATCHED } from '#app/graphql';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { hostNavigation } from '#app/host';
import { usePlatform } from '#app/platform';
import { useAuth } from '#app/session';
import { resolveViewerId } from '../identity';
import { reportSafetyFailure, SafetyFeedProvider } from './feed';
import { FLCModalGate } from './restriction';
import { SafetyUsageLimitGate } from './usage-limit';

/** The signed-in viewer's id. A failed request is reported once, however often it is repeated. */
function useSafetyViewerId(): string | null {
  const { isLoggedIn } = useAuth();
  const { session, errorReporter } = usePlatform();
  const [rememberedId, setRememberedId] = useState<string | null>(null);
  const skip = !isLoggedIn || Boolean(session.userId) || rememberedId !== null;
  const { data, error, loading } = useQuery(CURRENT_USER_QUERY, { skip, context: UNBATCHED });

  const userId = isLoggedIn ? (resolveViewerId(session.userId, data?.currentUser?.id) ?? rememberedId) : null;
  if (userId !== rememberedId) setRememberedId(userId);

  const hasReported = useRef(false);
  useEffect(() => {
    // A refetch clears the error until its response; that isn't a success yet.
    if (loading) return;
    if (error && !hasReported.current)
      reportSafetyFailure(errorReporter, error, 'CurrentUser', 'safety-viewer-id');
    hasReported.current = Boolean(error);
  }, [error, loading, errorReporter]);
  return userId;
}

interface SafetyNotificationListenerProps {
  isTheatreRoot?: boolean;
  /** Every surface has a listener; the top one shows the usage limit, which covers the others too. */
  isTopSurface?: boolean;
}

/** Shows the signed-in viewer's account-safety notices over the whole app. */
export function SafetyNotificationListener({
  isTheatreRoot = false,
  isTopSurface = true,
}: SafetyNotificationListenerProps) {
  const userId = useSafetyViewerId();
  if (!userId) return null;
  // The host shows the restriction on its own screens; only the theatre covers those.
  const showsRestriction = isTheatreRoot || !hostNavigation.isAvailable;
  // Keyed, so that a new viewer gets fresh gates.
  return (
    <SafetyFeedProvider key={userId} userId={userId}>
      <SafetyUsageLimitGate userId={userId} isTopSurface={isTopSurface} />
      {showsRestriction && <FLCModalGate userId={userId} />}
    </SafetyFeedProvider>
  );
}
