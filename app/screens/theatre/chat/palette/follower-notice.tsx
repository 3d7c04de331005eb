import { FollowerEmoteCallout } from '#app/emotes/picker';
import { createStorageKey, useStorage } from '#app/storage';
import { useChannel, useTheatreSubscribe } from '#app/theatre-session';
import { useChatInputData } from '../input-data';

const followerEmoteCalloutSeen = createStorageKey('followerEmoteCalloutSeen', false);

/** Shows the follower emotes' callout where the viewer has some, until it is dismissed once. */
export function FollowerNotice() {
  const { displayName } = useChannel();
  const { isSubscribed } = useTheatreSubscribe();
  const seen = useStorage(followerEmoteCalloutSeen);
  const hasFollowerEmotes = useChatInputData(({ emoteSections }) =>
    emoteSections
      .find(({ category }) => category === 'current_channel')
      ?.emotes.some(({ type, locked }) => type === 'FOLLOWER' && !locked),
  );
  if (!hasFollowerEmotes || !seen.isHydrated || seen.value) return null;
  return (
    <FollowerEmoteCallout
      channelName={displayName}
      isSubscribed={isSubscribed}
      onDismiss={() => seen.setValue(true)}
    />
  );
}
