import { useAppNavigation } from '#app/navigation';
import { useChannel } from '#app/theatre-session';
import { openTheatre } from '#app/theatre-session/entry';

/** Opens a channel that a sheet lists. Does nothing for the theatre's own. */
export function useOpenChannel(): (channelLogin: string) => void {
  const navigation = useAppNavigation();
  const { login } = useChannel();
  return (channelLogin) => {
    if (channelLogin !== login) openTheatre(navigation, channelLogin);
  };
}
