import { normalizeBroadcasterSoftware } from '#app/player';
import { THEATRE_SCREEN_NAME, withoutMissing } from '#app/telemetry';
import type { PlayerAnalyticsSessionInput } from './input';

/** The data for counting a live stream that plays on in picture-in-picture; null when there is none to count. */
export function buildPictureInPictureContext(
  analyticsLifecycleId: string,
  playSessionId: string | undefined,
  input: PlayerAnalyticsSessionInput,
): Record<string, unknown> | null {
  if (!input.isLive || !playSessionId) return null;
  const facts = {
    channelId: input.channelId,
    broadcastId: input.streamId,
    game: input.game,
    gameId: input.gameId,
    isPartner: input.isPartner,
    broadcasterSoftware: normalizeBroadcasterSoftware(input.broadcasterSoftware),
    isEncrypted: input.isEncrypted,
    isFollowing: input.isFollowing,
    chatMode: input.getChatMode(),
    dvrVodId: input.dvrVodId,
  };
  return {
    schemaVersion: 1,
    analyticsLifecycleId,
    playSessionId,
    contentKind: 'live',
    player: 'ios_pip',
    pipActive: true,
    playerSizeMode: 'popout',
    playbackMode: 'normal',
    location: THEATRE_SCREEN_NAME,
    medium: input.medium,
    content: input.content,
    channelLogin: input.channelLogin,
    autoplayed: false,
    isCorvale: input.isCorvale,
    ...withoutMissing(facts),
  };
}
