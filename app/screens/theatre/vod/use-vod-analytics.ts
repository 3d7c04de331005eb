import { useMemo } from 'react';
import { useAppRoute } from '#app/navigation';
import { useLatestRef, useTrack } from '#app/platform';
import { buildNativeAnalyticsForwarder, type PlayerTrackingStore, THEATRE_PLAYER_TYPE } from '#app/player';
import type { VodMetadataModel } from './data';

/** Forwards the player's analytics events with the video's and the route's properties. */
export function useVodAnalytics(model: VodMetadataModel, trackingStore: PlayerTrackingStore) {
  const track = useTrack();
  const { medium, content } = useAppRoute<'Theatre'>().params ?? {};
  const latest = useLatestRef(model);
  const { id: vodId, broadcastType } = model;
  return useMemo(() => {
    const forward = buildNativeAnalyticsForwarder({
      track,
      trackingStore,
      contentKind: 'vod',
      vodId,
      vodType: broadcastType?.toLowerCase(),
      isCorvalePlayer: true,
      isCorvaleUi: true,
      medium,
      content,
    });
    return {
      onAnalyticsEvent: forward,
      onPlaySessionId(playSessionID: string): void {
        const { owner, categoryName } = latest.current;
        trackingStore.set({
          playSessionID,
          player: THEATRE_PLAYER_TYPE,
          channelID: owner.id,
          channelLogin: owner.login,
          game: categoryName ?? undefined,
        });
      },
    };
  }, [track, trackingStore, vodId, broadcastType, medium, content, latest]);
}
