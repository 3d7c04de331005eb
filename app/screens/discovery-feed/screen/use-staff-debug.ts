/*
 * Builds the getters that fill a staff member's debug records, from the feed store, the active
 * card store, the player's tracking and the page context. The user id and locale are fixed when
 * the source is built, while the other values are read when a getter runs. A record thus describes
 * the moment it is made, and the cards needn't render again as the viewer scrolls.
 */
import { useMemo } from 'react';
import { deviceConstants, getNetworkType, usePlatform, useViewerIsStaff } from '#app/platform';
import { buildPlayerTrackingProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import type { StaffDebugSource } from '../cards/menu';
import { useActiveCardStoreApi } from '../focus';
import { getContentId } from '../model';
import { sessionId, sessionOfTab, useFeedStoreApi } from '../store';
import type { FeedItemTracking } from '../tracking';

/** The source of the cards' debug records; null unless the viewer is staff. */
export function useStaffDebugSource(tracking: FeedItemTracking): StaffDebugSource | null {
  const isStaff = useViewerIsStaff();
  const { userId, languageCode, isLoggedIn } = usePlatform().session;
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const playerTracking = usePlayerTrackingStoreContextOrNull();
  return useMemo(() => {
    if (!isStaff || !isLoggedIn) return null;
    // Looks up the active tab on each call, so the same source object stays right after a change
    // of tab. Getters that use it give undefined while that tab has no session.
    const shownSession = () => sessionOfTab(store, activeCard.getState().activeTab);
    return {
      userId,
      getEnvironment: () => ({
        device: deviceConstants().model,
        network: getNetworkType(),
        locale: languageCode,
      }),
      getFeedSessionId() {
        const session = shownSession();
        return session && sessionId(session);
      },
      getItemRequestId: (edge) => shownSession()?.requestIdByContentId.get(getContentId(edge) ?? ''),
      getFeedFocusId: () => store.getState().feedFocusId,
      getPlaySessionId: () =>
        buildPlayerTrackingProps(playerTracking?.get()).play_session_id as string | undefined,
      getRowPosition: () => tracking.getPageContext().rowPosition,
      getRowName: () => tracking.getPageContext().rowName,
    };
  }, [isStaff, isLoggedIn, userId, languageCode, store, activeCard, playerTracking, tracking]);
}
