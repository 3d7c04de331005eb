import { useCallback, useEffect, useState } from 'react';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { ActionButton, Note, TabScroll } from '../controls';
import { ChannelRow } from './channel-row';
import { confirmFingerprintMismatch } from './confirm-mismatch';
import { type OtaError, toOtaError } from './errors';
import { InstallStatus } from './install-status';
import { type CatalogResult, type LoadedCatalog, previewOtaInstaller } from './installer';
import { usePreviewOtaSessionSelector } from './session-store';

const CATALOG_TEXTS = {
  loading: 'Loading the preview channels…',
  unavailable: 'This build has no bundle updater.',
  authentication: 'The preview service refused the login. Sign in to it, then open this tab again.',
  error: 'The preview channels couldn’t be loaded. Open this tab again to retry.',
};

type CatalogState = CatalogResult | { status: 'loading' | 'authentication' | 'error' };
type OnError = (error: OtaError) => void;

function useCatalog(onError: OnError): CatalogState {
  const [catalog, setCatalog] = useState<CatalogState>({ status: 'loading' });
  useEffect(() => {
    let isMounted = true;
    previewOtaInstaller.loadCatalog().then(
      (result) => isMounted && setCatalog(result),
      (thrown) => {
        if (!isMounted) return;
        const error = toOtaError(thrown);
        setCatalog({ status: error.code === 'AUTHENTICATION_FAILED' ? 'authentication' : 'error' });
        onError(error);
      },
    );
    return () => {
      isMounted = false;
    };
  }, [onError]);
  return catalog;
}

function Channels({ channels, activeReleaseId, onError }: LoadedCatalog & { onError: OnError }) {
  const isBusy = usePreviewOtaSessionSelector((session) => session.installInProgress);
  const attemptedId = usePreviewOtaSessionSelector((session) => session.attemptedReleaseId);
  const stagedId = usePreviewOtaSessionSelector((session) => session.stagedReleaseId);
  const [selected, setSelected] = useState(
    () => channels.find(({ releaseId }) => releaseId === attemptedId) ?? channels[0],
  );
  if (!selected) return <Note>There are no preview channels.</Note>;

  function statusOf(releaseId: string): string {
    if (releaseId === stagedId) return 'Staged for the next launch';
    return releaseId === activeReleaseId ? 'Running now' : 'Available';
  }
  return (
    <>
      {channels.map((channel) => (
        <ChannelRow
          key={channel.id}
          {...channel}
          statusLabel={statusOf(channel.releaseId)}
          selected={channel === selected}
          disabled={isBusy}
          onPress={() => setSelected(channel)}
        />
      ))}
      <ActionButton
        label={`Install ${selected.id}`}
        disabled={isBusy}
        onPress={() => previewOtaInstaller.install(selected, { confirmFingerprintMismatch, onError })}
        testID="preview-ota-install"
      />
    </>
  );
}

/** Lists the preview channels, and installs the release of one. */
export function PreviewOtaTab() {
  const reportError = useReportErrorToSentryAndKavel();
  const onError = useCallback<OnError>(
    (error) => reportError(error, { level: 'error', componentName: 'PreviewOtaTab', isExpected: true }),
    [reportError],
  );
  const catalog = useCatalog(onError);
  return (
    <TabScroll footer={<InstallStatus />}>
      {catalog.status === 'loaded' ? (
        <Channels {...catalog} onError={onError} />
      ) : (
        <Note testID={`preview-ota-${catalog.status}`}>{CATALOG_TEXTS[catalog.status]}</Note>
      )}
    </TabScroll>
  );
}
