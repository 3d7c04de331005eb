import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import type { ChallengeOutcome, ChallengePresentation } from '#app/graphql/challenges';
import { buildAuthCookieJS, buildPortalBridgeJS, type PortalConfig, PortalWebView } from '../kit';
import { buildChallengeCSS } from './css';
import {
  buildChallengeUrl,
  CHALLENGE_BRIDGE_METHODS_JS,
  type ChallengePageOutcome,
  parseChallengeMessage,
  type ResumePhoneNumber,
} from './page';

interface ChallengeWebViewProps {
  presentation: ChallengePresentation;
  resumePhoneNumber: ResumePhoneNumber | null;
  onOutcome(outcome: ChallengeOutcome): void;
  onReauthRequested(challengeInput: string): void;
}

export function ChallengeWebView(props: ChallengeWebViewProps) {
  const { presentation, resumePhoneNumber, onOutcome, onReauthRequested } = props;
  const { fontScale } = useWindowDimensions();
  const uri = buildChallengeUrl(presentation, resumePhoneNumber);
  const config = useMemo<PortalConfig<ChallengePageOutcome>>(
    () => ({
      uri,
      buildInjectedJS: (identity) =>
        buildPortalBridgeJS(buildAuthCookieJS(identity), CHALLENGE_BRIDGE_METHODS_JS),
      parseMessage: parseChallengeMessage,
      identityMode: 'required',
      navPolicy: 'portal-default',
      loading: 'bridge-ready',
      onDocumentFailureOutcome: () => ({ kind: 'settle', outcome: 'failure' }),
      injectedCSS: buildChallengeCSS(fontScale),
      accessibilityMode: 'web-content',
      webviewTestID: 'challenge-gates-webview',
      loadingTestID: 'challenge-gates-loading',
    }),
    [uri, fontScale],
  );
  return (
    <PortalWebView
      config={config}
      onOutcome={(page) =>
        page.kind === 'settle' ? onOutcome(page.outcome) : onReauthRequested(page.challengeInput)
      }
    />
  );
}
