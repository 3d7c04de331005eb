/*
 * Reads the subject from the address's fragment and shows its transparency modal, or a message if
 * there is no usable subject. The context travels through the store: an effect writes it there and
 * `DsaModal` reads it back, so the modal renders empty until that effect has run.
 */
import { useEffect, useMemo } from 'react';
import { SourceIconNotificationWarning } from '#web/core-ui/icons';
import { formatMessage, useViewerCountry } from '#web/platform';
import { PageLoading, PageMessage } from '../page-parts';
import { useDsaContext, useDsaModalStore } from './dsa-context';
import { DsaModal } from './dsa-modal';
import { type DsaSubject, parseDsaSubject } from './subject';

const OWNER = { _: 'AdTransparency' };

function KnownSubject({ subject }: { subject: DsaSubject }) {
  // The context is rebuilt for every new input object. Without this memo each render would reopen
  // the modal and track another view.
  const input = useMemo(() => ({ ...subject, countryInfo: { geoCode: subject.geoCode } }), [subject]);
  const context = useDsaContext(input);
  const { isLoading } = useViewerCountry();
  useEffect(() => {
    // Waits for the viewer's country. Opening earlier would track one view without it and a second
    // one once it arrives.
    if (isLoading) return;
    // `getState` fetches the actions without subscribing, so the write below doesn't render this
    // component again.
    const { setDSAModal, closeDSAModal } = useDsaModalStore.getState();
    // The app's description of itself wins over the page's.
    const dsaContext = { ...context, clientInput: { ...context.clientInput, ...subject.clientInput } };
    setDSAModal({ dsaContext, managerId: 'webview', onClose: () => history.back() });
    // Closes the modal on unmount and also before each new run, so the store keeps no context of a
    // former subject.
    return closeDSAModal;
  }, [context, subject, isLoading]);
  if (isLoading) return <PageLoading />;
  return <DsaModal advertiserName={subject.advertiserName} payerName={subject.payerName} />;
}

function UnknownSubject() {
  useEffect(() => window.WebviewMethods?.reportFatalWebviewError?.('The address describes no ad'), []);
  return (
    <PageMessage
      icon={SourceIconNotificationWarning}
      title={formatMessage("We couldn't find this ad", OWNER)}
    />
  );
}

/** The transparency page of the ad or sponsorship in the address's fragment. */
export function AdTransparency({ hash }: { hash: string }) {
  const subject = useMemo(() => parseDsaSubject(hash), [hash]);
  return subject ? <KnownSubject subject={subject} /> : <UnknownSubject />;
}
