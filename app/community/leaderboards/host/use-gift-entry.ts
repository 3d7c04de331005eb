/*
 * Gives a board's gift button its press handler. Each press reports the button, then the start of
 * a purchase, and then opens the community gift page.
 */
import { useTrack } from '#app/platform';
import {
  generateCommerceSessionId,
  MobileCommerceProductType,
  MobileCommerceSource,
  SubEventAction,
  type SubLocation,
  trackMobileCommerceStart,
  trackMobileSubscribeButton,
} from '#app/telemetry';
import { useChannel, useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';

/** A board's gift button: starts a commerce session, and opens the gift page with it. */
export function useGiftASubEntry(): (subLocation: SubLocation) => void {
  const track = useTrack();
  const { id: channelId, login: channelLogin } = useChannel();
  const { isSubscribed } = useTheatreSubscribe();
  const { openCommunityGift } = useTheatreGift();
  return (subLocation) => {
    // Made once per press and shared by both reports and the gift page, which ties them to the
    // same attempt. A second press gets a new id.
    const commerceSessionId = generateCommerceSessionId();
    const source = MobileCommerceSource.GiftLeaderboard;
    trackMobileSubscribeButton(track, {
      action: SubEventAction.GiftASub,
      channelLogin,
      channelId,
      isSubscribed,
      subLocation,
      buttonCta: 'gift_a_sub',
      mobileCommerceSessionId: commerceSessionId,
    });
    const productType = MobileCommerceProductType.CommunityGift;
    trackMobileCommerceStart(track, { commerceSessionId, source, productType, channelId, isSubscribed });
    openCommunityGift(source, commerceSessionId);
  };
}
