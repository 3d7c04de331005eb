import '../../browser/fonts.css';
import { createRoot } from 'react-dom/client';
import { installBrowserArtViews } from '../../browser/art-views';
import { installBrowserPorts } from '../../browser/ports';
import { installBrowserWebView } from '../../browser/web-view';

/**
 * Shows the components in their states: /test/stage/?theme=dark|light|overlay&dir=ltr|rtl&only=Button. A file in
 * `specimens/` adds to it.
 */
const query = new URLSearchParams(location.search);
document.dir = query.get('dir') ?? 'ltr';
// Before the components load: they read the ports as they do.
installBrowserPorts();
installBrowserArtViews();
installBrowserWebView();

const { Stage } = await import('./stage');
const theme = query.get('theme') ?? 'dark';
document.body.classList.add(theme);
createRoot(document.getElementById('root') as HTMLElement).render(
  <Stage theme={theme as 'dark'} only={query.get('only')} />,
);
