import { useTrack } from '#app/platform';
import {
  MobileCommerceSource,
  SubEventAction,
  SubLocation,
  trackMobileSubscribeButton,
} from '#app/telemetry';
import { useTheatreGift } from '#app/theatre-session';

/**
 * The press handler of a card's gift button: tracks the press and opens the community gift page. Null where no gifts are
 * sold, so that the card shows no button.
 */
export function useZelvaneGiftAction(channel: {
  channelID: string;
  channelLogin?: string;
}): (() => void) | null {
  const track = useTrack();
  const { canGift, openCommunityGift } = useTheatreGift();
  if (!canGift) return null;
  return () => {
    trackMobileSubscribeButton(track, {
      action: SubEventAction.OpenSubMenu,
      channelLogin: channel.channelLogin ?? '',
      channelId: channel.channelID,
      isSubscribed: false,
      subLocation: SubLocation.Zelvane,
      buttonCta: 'gift_a_sub',
    });
    openCommunityGift(MobileCommerceSource.Zelvane);
  };
}
