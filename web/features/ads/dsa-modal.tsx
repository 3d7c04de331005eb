/*
 * Shows who paid for the ad in the modal store and the reasons why it was chosen, and renders
 * nothing while the store holds no context. When a context arrives, an effect reports to the host
 * app that the page is ready and tracks a view. The names come as props, everything else from the
 * context. The help link prefers the host app's own way of opening a page, and the closing button
 * calls the callback kept in the store.
 */
import { type MouseEvent, type ReactNode, useEffect } from 'react';
import { Button, CoreLink } from '#web/core-ui/buttons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage, isInNativeApp, siteUrl } from '#web/platform';
import { useDsaModalStore } from './dsa-context';
import { describeReasons } from './reasons';
import type { DsaSubject } from './subject';
import { trackDsaInteraction } from './tracking';

const OWNER = { _: 'DsaModal' };

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <LayoutBox as="section" display="flex" flexDirection="column" gap={0.5}>
    <TextElement as="h2" color="alt-2" fontSize="font-size-5" fontWeight="semibold">
      {title}
    </TextElement>
    {children}
  </LayoutBox>
);

/** Who paid for the open ad or sponsorship, and why it was shown. The app's sheet is its frame. */
export function DsaModal({ advertiserName, payerName }: Pick<DsaSubject, 'advertiserName' | 'payerName'>) {
  const { dsaContext, onClose } = useDsaModalStore();
  // The effect stands above the early return because hooks must run in the same order on every
  // render, so it tests for null itself. It runs again for each new context object, which counts
  // as another view: callers should keep the object's identity.
  useEffect(() => {
    if (!dsaContext) return;
    // A plain browser may have no `WebviewMethods`; the optional calls then do nothing and the
    // view is still tracked.
    window.WebviewMethods?.reportWebviewReady?.();
    trackDsaInteraction(dsaContext, 'view');
  }, [dsaContext]);
  if (!dsaContext) return null;

  const reasons = describeReasons(dsaContext);
  // An empty name counts as missing. The payer falls back to this value further down, so without
  // either name both lines say 'Not named', and with only an advertiser both show that name.
  const advertiser = advertiserName || formatMessage('Not named', OWNER);
  const helpUrl = siteUrl('help', '/s/article/how-ads-are-chosen');

  // Tracking comes first, so that the click is counted whichever way the page opens.
  const openHelp = (event: MouseEvent) => {
    trackDsaInteraction(dsaContext, 'learn_more');
    // Without the host's method the link acts as an ordinary one. The default may be prevented
    // only after this check, or the click would open nothing.
    if (!window.WebviewMethods?.openLinkInHost) return;
    event.preventDefault();
    window.WebviewMethods.openLinkInHost(helpUrl);
  };

  return (
    <LayoutBox display="flex" flexDirection="column" flexGrow={1} gap={3}>
      <Section title={formatMessage('Who paid for it', OWNER)}>
        <TextElement>
          {dsaContext.sponsorshipInput
            ? formatMessage('Sponsor: {advertiser}', { advertiser }, OWNER)
            : formatMessage('Advertiser: {advertiser}', { advertiser }, OWNER)}
        </TextElement>
        <TextElement>
          {formatMessage('Paid for by: {payer}', { payer: payerName || advertiser }, OWNER)}
        </TextElement>
      </Section>
      <Section title={formatMessage('Why you see it', OWNER)}>
        {reasons.length === 0 ? (
          <TextElement>{formatMessage('No information about you was used to choose it.', OWNER)}</TextElement>
        ) : (
          <LayoutBox as="ul" padding={{ left: 2 }} style={{ listStyle: 'disc' }}>
            {reasons.map((reason) => (
              <li key={reason}>
                <TextElement>{reason}</TextElement>
              </li>
            ))}
          </LayoutBox>
        )}
      </Section>
      <TextElement>
        <CoreLink linkTo={helpUrl} targetBlank externalLinkIcon onClick={openHelp}>
          {formatMessage('How ads are chosen', OWNER)}
        </CoreLink>
      </TextElement>
      {/* The app's sheet has a close button. */}
      {!isInNativeApp() && (
        <LayoutBox margin={{ top: 'auto' }}>
          <Button size="large" variant="secondary" fullWidth onClick={() => onClose?.()}>
            {formatMessage('Done', OWNER)}
          </Button>
        </LayoutBox>
      )}
    </LayoutBox>
  );
}
