import '../../browser/fonts.css';
import { createRoot } from 'react-dom/client';
import { installBrowserPorts } from '../../browser/ports';
import { installBrowserWebView } from '../../browser/web-view';

/**
 * A portal page in the app's web view, with the messages that it sends and a form to answer them:
 * /test/stage/portal.html?path=/wv/dev-only-page&as=me&theme=light. With `html=…` it shows that text in a bare,
 * isolated web view instead.
 */
installBrowserPorts();
installBrowserWebView();

const { createPortalStage } = await import('./portal-stage');
createRoot(document.getElementById('root') as HTMLElement).render(
  await createPortalStage(new URLSearchParams(location.search)),
);
