import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { PageLoadFailure } from '#app/components';
import { asRecord } from '#app/host';
import { isSecurePage, WebView, type WebViewMessage } from '#app/host/web-view';
import { isWebUrl, links, noop } from '#app/platform';
import { PortalLoadingCover, PortalNotice } from '#app/portal/frame';
import { messages } from './messages';
import type { VendorWorkflow } from './state';

function isDoneMessage(data: string): boolean {
  try {
    return asRecord(JSON.parse(data)).eventName === 'done';
  } catch {
    return false;
  }
}

/** The vendor's page. Its address grants access to the workflow: never log it. */
function KidWorkflowWebView({ iframeURL, onComplete }: { iframeURL: string; onComplete(): void }) {
  const { formatMessage } = useIntl();
  const [isLoaded, setLoaded] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed) {
    const retry = () => {
      setLoaded(false);
      setFailed(false);
    };
    return (
      <PageLoadFailure
        text={formatMessage(messages.broken)}
        onRetry={retry}
        testID="age-verification-load-failed"
      />
    );
  }
  const onMessage = ({ data }: WebViewMessage) => {
    if (isDoneMessage(data)) onComplete();
  };
  /** The page is made for a frame, so its links, as to the privacy notice, ask for a new window. */
  const onOpenWindow = (url: string) => {
    if (isWebUrl(url)) links().openURL(url).catch(noop);
  };
  return (
    <>
      <WebView
        trust="outside"
        source={{ uri: iframeURL }}
        onMessage={onMessage}
        onShouldStartLoad={({ url }) => isSecurePage(url)}
        onOpenWindow={onOpenWindow}
        onLoadEnd={() => setLoaded(true)}
        onError={() => setFailed(true)}
        accessibilityLabel={formatMessage(messages.title)}
        style={styles.fill}
        testID="age-verification-vendor"
      />
      {!isLoaded && <PortalLoadingCover testID="age-verification-loading" />}
    </>
  );
}

interface AgeVerificationWorkflowViewProps {
  workflow: VendorWorkflow | null;
  /** Called once, if there is no workflow yet. */
  onStart(): void;
  onComplete(): void;
  errorMessage: string;
}

export function AgeVerificationWorkflowView(props: AgeVerificationWorkflowViewProps) {
  const { workflow, onStart, onComplete, errorMessage } = props;
  const hasStarted = useRef(false);
  useEffect(() => {
    if (workflow || hasStarted.current) return;
    hasStarted.current = true;
    onStart();
  }, [workflow, onStart]);

  if (!workflow) return <PortalLoadingCover testID="age-verification-loading" />;
  const { vendor, vendorProvidedIFrameURL: url } = workflow;
  if (vendor !== 'K_ID' || !url || !isSecurePage(url)) {
    return <PortalNotice text={errorMessage} testID="age-verification-workflow-error" />;
  }
  return <KidWorkflowWebView iframeURL={url} onComplete={onComplete} />;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
