import { readJson, sendJson, sendPage } from '../../http';
import type { Page } from '../../part';
import { WEB_VIEW_PRELUDE } from '../web-view';
import { decideWorkflow, OUTCOMES } from './workflows';

export const VENDOR_PATH = '/age-check/';

const BODY = `${WEB_VIEW_PRELUDE}
<h1>Age check</h1>
<p>A vendor would scan your face here. Choose how the scan ends.</p>
<p>${OUTCOMES.map((outcome) => `<button value="${outcome}" style="text-transform:capitalize">${outcome}</button>`).join(' ')}</p>
<script>
  for (const button of document.querySelectorAll('button')) {
    button.onclick = async () => {
      await fetch(location.href, { method: 'POST', body: JSON.stringify({ outcome: button.value }) });
      window.ReactNativeWebView?.postMessage(JSON.stringify({ eventName: 'done' }));
    };
  }
</script>`;

/** The vendor's page of one workflow. It reports the outcome to the service, and only "done" to the app. */
export const vendorPage: Page = async ({ request, response, url }, { world }) => {
  if (request.method !== 'POST') return sendPage(response, 'Age check', BODY);
  const { outcome } = (await readJson(request)) as { outcome?: unknown };
  const isTaken = decideWorkflow(world, url.pathname.slice(VENDOR_PATH.length), outcome);
  return sendJson(response, {}, isTaken ? 200 : 400);
};
