import { patientSpreadMs, usePlatform } from '#app/platform';
import { broadcastSettingsUpdate, refetchVideoToken, usePubsubTopic, usePushedFact } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { useLiveTheatre } from '../state';

/** A push message reaches all viewers at once. Each refetches at a random moment within this time, or a longer one. */
const SPREAD_MS = 3000;

/** Refetches the channel after its category changed, and the playback token when the service asks for it. */
export function ChannelUpdates(): null {
  const channelId = useChannel().id;
  const { isLoading: loading, isIncomplete: error, refetch } = useLiveTheatre('channel');
  const { refreshToken } = useLiveTheatre('playback');
  const { userId } = usePlatform().session;
  usePushedFact(broadcastSettingsUpdate(channelId), {
    fold: (_change, reread) => reread(patientSpreadMs(SPREAD_MS)),
    query: { loading, error, refetch },
    newStreamOf: null,
    // The phone's media controls show the title also while a profile lies over the theatre.
    actsUnseen: true,
  });
  usePubsubTopic(refetchVideoToken(userId), (order) => {
    if (order.channelID === channelId) refreshToken();
  });
  return null;
}
