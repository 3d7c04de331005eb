/*
 * Serves a page with one button for each outcome and takes the result at the same address. Without
 * "outcome" the request gets the page; with it, the outcome is stored for the workflow whose id
 * ends the path.
 */
import { send, sendPage } from '../../http';
import type { Page } from '../../part';
import { WEB_VIEW_PRELUDE } from '../web-view';
import { decideWorkflow, OUTCOMES } from './workflows';

export const VENDOR_PATH = '/age-check/';

/**
 * Neither answer to the report is a picture, so the image ends in an error even when the outcome
 * was stored. That is why both handlers send "done". Sending it earlier could let the app complete
 * a workflow that has no outcome yet.
 */
const BODY = `${WEB_VIEW_PRELUDE}
<h1>Age check</h1>
<p>A vendor would scan your face here. Choose how the scan ends.</p>
<p>${OUTCOMES.map((outcome) => `<button value="${outcome}" style="text-transform:capitalize">${outcome}</button>`).join(' ')}</p>
<script>
  for (const button of document.querySelectorAll('button')) {
    button.onclick = () => {
      // The app shows the page in a sandbox, from which the stand-in takes no other requests than pictures.
      const report = new Image();
      report.onload = report.onerror = () =>
        window.ReactNativeWebView?.postMessage(JSON.stringify({ eventName: 'done' }));
      report.src = '?outcome=' + button.value;
    };
  }
</script>`;

/** The vendor's page of one workflow. It reports the outcome to the service, and only "done" to the app. */
export const vendorPage: Page = ({ response, url }, { world }) => {
  const outcome = url.searchParams.get('outcome');
  if (!outcome) return sendPage(response, 'Age check', BODY);
  // Cutting off the path's 11 characters turns "/age-check/abc" into the id "abc".
  const isTaken = decideWorkflow(world, url.pathname.slice(VENDOR_PATH.length), outcome);
  return send(response, isTaken ? 204 : 400, 'text/plain', '');
};
