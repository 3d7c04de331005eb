/*
 * Sends the viewer to the website's Nimbo checkout and brings the app up to date afterwards.
 * `useMobileBrowserNimboUrl` builds the address, `useExternalCheckoutLinkout` runs the trip, and
 * the callbacks given to `open` connect each outcome to tracking, an error message or a reread.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { rereadIntoCache } from '#app/graphql';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { links, useTrack } from '#app/platform';
import { type CommerceFields, MobileCommerceProductType } from '#app/telemetry';
import {
  createCommerceLinkoutTracking,
  resolveHandoffUrl,
  useExternalCheckoutLinkout,
  useRelayCode,
} from '../../core';

const messages = defineMessages({
  openFailed: {
    id: 'NimboWebCheckout.openFailed',
    defaultMessage: "The website couldn't be opened. Please try again.",
  },
});

/** The URL of the website's Nimbo checkout, with a sign-in if a relay code is available. */
export function useMobileBrowserNimboUrl(prefetch: boolean, commerceSessionId: string) {
  const lang = useIntl().locale || 'en';
  const { resolveRelayCode, refreshRelayCode } = useRelayCode(prefetch);
  // Spreading an empty session id adds nothing, so the parameter is left out rather than sent
  // empty.
  const query = { lang, ...(commerceSessionId && { mobile_commerce_session_id: commerceSessionId }) };
  return {
    resolveUrl: () => resolveHandoffUrl(resolveRelayCode, '/products/nimbo', query),
    refreshRelayCode,
  };
}

type WebCheckoutSession = Pick<
  CommerceFields,
  'source' | 'upsellSessionId' | 'isFreeTrial' | 'isSubscribed'
> & {
  commerceSessionId: string;
};

/** Opens the website's checkout, and reads the membership again when the viewer is back. */
export function useNimboWebCheckout(session: WebCheckoutSession, refetchOffers: () => void) {
  const client = useApolloClient();
  const track = useTrack();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { resolveUrl, refreshRelayCode } = useMobileBrowserNimboUrl(false, session.commerceSessionId);
  const { isOpening, open } = useExternalCheckoutLinkout();

  function openWebCheckout(): void {
    // Built for each opening from the current session. Without a session id `track` is withheld.
    const tracking = createCommerceLinkoutTracking({
      ...session,
      track: session.commerceSessionId ? track : undefined,
      productType: MobileCommerceProductType.Nimbo,
    });
    // Takes a report and returns the handler, so a bad URL and a failed opening show the same
    // message but are tracked apart. A relay failure is only tracked, with no message.
    const failWith = (report: () => void) => () => {
      report();
      addSnackbar({ type: 'error', message: formatMessage(messages.openFailed) });
    };
    open({
      resolveUrl,
      openURL: (url) => links().openURL(url),
      onRelayFailure: tracking.relayFailure,
      onBadUrl: failWith(tracking.badUrl),
      onOpenFailure: failWith(tracking.openFailure),
      onOpenSuccess() {
        tracking.openSuccess();
        // The relay code is renewed only after the website has opened, so the next opening doesn't
        // depend on the code used for this one.
        refreshRelayCode();
      },
      onReturn: tracking.returned,
      // The app isn't told here whether the viewer bought anything, so both are read again: the
      // offers, and the current user, from which `useNimboInfo` takes the membership.
      reread() {
        refetchOffers();
        rereadIntoCache(client, { query: CURRENT_USER_QUERY });
      },
    });
  }
  return { isOpening, openWebCheckout };
}
