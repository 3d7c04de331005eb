import { useAppNavigation } from '#app/navigation';
import { useChannel, useTheatreStoreApi } from '#app/theatre-session';
import { openTheatre } from '#app/theatre-session/entry';

/** Opens a channel that a sheet lists. Does nothing for the theatre's own. */
export function useOpenChannel(): (channelLogin: string) => void {
  const navigation = useAppNavigation();
  const theatre = useTheatreStoreApi();
  const { login } = useChannel();
  return (channelLogin) => {
    if (channelLogin === login) return;
    // Without a host's theatre, this one goes on with the channel. Its viewer has only paused the last one.
    if (!openTheatre(navigation, channelLogin)) theatre.getState().setIsPlaying(true);
  };
}
