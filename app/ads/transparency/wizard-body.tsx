import { useQuery } from '@apollo/client/react';
import { useMemo, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { graphql } from '#app/graphql';
import { originOf } from '#app/host/web-view';
import { type AnalyticsClient, endpoints, noop, usePlatform } from '#app/platform';
import { buildTextSizeCSS } from '#app/portal/bridge';
import {
  buildAuthCookieJS,
  buildPortalBridgeJS,
  type PortalConfig,
  PortalLoadingCover,
  PortalWebView,
} from '#app/portal/kit';
import { reportErrorToSentryAndKavel, withoutMissing } from '#app/telemetry';
import { openAdLink } from '../requests';
import { DSA_BRIDGE_METHODS_JS, type DsaOutcome, parseDsaMessage } from './bridge';
import type { DsaAdInput, DsaClientInput, DsaSponsorshipInput } from './inputs';
import { DsaLoadFailed } from './load-failed';

export const DSA_WEBVIEW_URL_QUERY = graphql(`
  query DsaWebviewUrl($input: DsaWebviewInput) {
    dsaWebviewURL(dsaWebviewInput: $input)
  }
`);

const LOADING_TEST_ID = 'dsa-wizard-loading';

export interface DsaWizardBodyProps {
  onClose(): void;
  /** The ad to explain. Give either this or `sponsorshipInput`. */
  adInput?: DsaAdInput;
  sponsorshipInput?: DsaSponsorshipInput;
  clientInput: DsaClientInput;
  advertiserName?: string;
  geoCode?: string;
  track: AnalyticsClient['track'];
}

/** Requests the address of the ad's transparency page, then shows the page. */
export function DsaWizardBody({ onClose, track, ...subject }: DsaWizardBodyProps) {
  const { errorReporter, analytics } = usePlatform();
  // Fixed at mount: a new input would reload the page under the reader.
  const [input] = useState(subject);
  const { data, loading, refetch } = useQuery(DSA_WEBVIEW_URL_QUERY, {
    variables: { input },
    fetchPolicy: 'no-cache',
  });
  const hasFailed = useRef(false);

  function onOutcome(outcome: DsaOutcome): void {
    if (outcome.kind === 'open-link') {
      openAdLink(outcome.url, (error) =>
        reportErrorToSentryAndKavel(errorReporter, analytics, error, {
          level: 'warning',
          componentName: 'DsaWizard',
        }),
      );
      return;
    }
    // The page stays mounted while the sheet slides away, and may fail a second time.
    if (outcome.kind === 'document-failure' && !hasFailed.current) {
      hasFailed.current = true;
      track('ad_dsa_error', {
        country_code: '',
        dsa_eligible: false,
        error_type: 'webview_client_error',
        ...withoutMissing({ format_name: input.adInput?.slotName }),
      });
    }
    onClose();
  }

  const uri = data?.dsaWebviewURL;
  if (loading) return <PortalLoadingCover testID={LOADING_TEST_ID} />;
  // The viewer's identity and the bridge are for the service's own pages only.
  if (!uri || originOf(uri) !== originOf(endpoints().site)) {
    return <DsaLoadFailed onRetry={() => void refetch().catch(noop)} />;
  }
  return <DsaPage uri={uri} onOutcome={onOutcome} />;
}

function DsaPage({ uri, onOutcome }: { uri: string; onOutcome(outcome: DsaOutcome): void }) {
  const { fontScale } = useWindowDimensions();
  const config = useMemo<PortalConfig<DsaOutcome>>(
    () => ({
      uri,
      buildInjectedJS: (identity) => buildPortalBridgeJS(buildAuthCookieJS(identity), DSA_BRIDGE_METHODS_JS),
      parseMessage: parseDsaMessage,
      identityMode: 'required',
      navPolicy: 'portal-default',
      loading: 'bridge-ready',
      onDocumentFailureOutcome: () => ({ kind: 'document-failure' }),
      injectedCSS: buildTextSizeCSS(fontScale),
      accessibilityMode: 'web-content',
      webviewTestID: 'dsa-wizard-webview',
      loadingTestID: LOADING_TEST_ID,
    }),
    [uri, fontScale],
  );
  return <PortalWebView config={config} onOutcome={onOutcome} />;
}
