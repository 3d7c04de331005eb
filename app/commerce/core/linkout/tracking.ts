import {
  type CommerceFields,
  MobileCommerceSubEvent,
  type Track,
  trackMobileCommerceSession,
} from '#app/telemetry';

export interface LinkoutTrackingOptions
  extends Pick<
    CommerceFields,
    | 'commerceSessionId'
    | 'source'
    | 'productType'
    | 'channelId'
    | 'chatMode'
    | 'upsellSessionId'
    | 'isSubscribed'
    | 'countryCode'
    | 'isFreeTrial'
  > {
  /** Sends the events. While undefined, none are sent. */
  track: Track | undefined;
}

/** The commerce events of one linkout, shaped for the callbacks of a `LinkoutRequest`. */
export function createCommerceLinkoutTracking(options: LinkoutTrackingOptions) {
  const { track, isSubscribed, countryCode, isFreeTrial, ...base } = options;
  function send(subEvent: MobileCommerceSubEvent, fields?: CommerceFields): void {
    if (track) trackMobileCommerceSession(track, { ...base, ...fields, subEvent });
  }
  return {
    relayFailure: (failureReason: string) =>
      send(MobileCommerceSubEvent.LinkoutCheckoutAutoLoginFailure, { failureReason }),
    badUrl: () => send(MobileCommerceSubEvent.LinkoutUrlFailure, { failureReason: 'Bad URL' }),
    openFailure: () =>
      send(MobileCommerceSubEvent.LinkoutUrlFailure, { failureReason: 'Failed to open URL' }),
    openSuccess: () =>
      send(MobileCommerceSubEvent.LinkoutUrlClick, { isSubscribed, countryCode, isFreeTrial }),
    returned: () => send(MobileCommerceSubEvent.ReturnFromExternalCheckout),
  };
}
