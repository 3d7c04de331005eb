import { useIntl } from 'react-intl';
import { Button, defineMessages, useSnackbar } from '#app/components';
import { links } from '#app/platform';
import { buildAuthHandoffUrl } from '#app/session';
import { useChannel } from '#app/theatre-session';
import { useRefetchZibsBalance } from '../../cheermotes';
import { useRelayCode } from '../../core';
import { type SessionFields, useBuyZibsCardLinkoutTracking } from './card-tracking';

const messages = defineMessages({
  link: { id: 'ZibsWebsite.link', defaultMessage: 'Buy Zibs on the website' },
  failed: { id: 'ZibsWebsite.failed', defaultMessage: "The website couldn't be opened. Please try again." },
});

/** The website's Zibs store, with the viewer signed in once a relay code has come. A code works once. */
export function useMobileBrowserZibsUrl(prefetch: boolean, commerceSessionId: string | undefined) {
  const lang = useIntl().locale || 'en';
  const { relayCode, refreshRelayCode } = useRelayCode(prefetch);
  const queryParameters = {
    lang,
    ...(commerceSessionId && { mobile_commerce_session_id: commerceSessionId }),
  };
  return { url: buildAuthHandoffUrl('/zibs', relayCode, { queryParameters }), refreshRelayCode };
}

interface WebsiteLinkProps {
  commerceSessionId: string;
  session: SessionFields;
  /** True if the website is the only way to buy. */
  isPrimary: boolean;
}

export function WebsiteLink({ commerceSessionId, session, isPrimary }: WebsiteLinkProps) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { url, refreshRelayCode } = useMobileBrowserZibsUrl(true, commerceSessionId);
  // The push of a purchase can be missed while the app is in the background.
  const refetchBalance = useRefetchZibsBalance(useChannel().login);
  const { trackLinkoutClick, trackLinkoutFailure } = useBuyZibsCardLinkoutTracking(
    commerceSessionId,
    session,
    refetchBalance,
  );

  async function open(): Promise<void> {
    trackLinkoutClick();
    try {
      await links().openURL(url);
      refreshRelayCode();
    } catch {
      trackLinkoutFailure();
      addSnackbar({ type: 'error', message: formatMessage(messages.failed) });
    }
  }
  return (
    <Button
      variant={isPrimary ? 'primary' : 'secondary'}
      fullWidth
      onPress={open}
      testID="zibs-store-website"
    >
      {formatMessage(messages.link)}
    </Button>
  );
}
