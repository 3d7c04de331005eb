import { type RefObject, useRef } from 'react';
import { hostNavigation } from '#app/host';
import { useFeedServices } from '../../context';
import { feedNavMedium, type VideoContent } from '../../model';

/** Opens the whole video in the host at the playhead; without a host, its owner's profile. */
export function useOpenVod({ id, owner }: VideoContent, playhead: RefObject<number>, itemPosition: number) {
  const { tracking, navigation, getLocation } = useFeedServices();
  // After the first visit the host knows a later position than the card.
  const wasOpenedInHost = useRef(false);
  return () => {
    tracking.trackItemClick('tap_to_enter', { itemPosition });
    const seconds = Math.floor(playhead.current);
    const offset = seconds > 0 && !wasOpenedInHost.current ? seconds : undefined;
    const location = getLocation();
    if (hostNavigation.openVodWithAttribution(id, offset, feedNavMedium(location), location)) {
      wasOpenedInHost.current = true;
    } else if (owner?.login) {
      navigation.openProfile(owner.login);
    }
  };
}
