/*
 * Starts the page in one of three ways. A shell address in a top-level window on a wide screen
 * with a mouse gets the desk; otherwise the app starts here, as the shell or as a single surface.
 * The address decides between those two, and its other query parameters become props. `startApp`
 * installs the browser's side of the ports, host and views before it imports the app.
 */
import './fonts.css';
import { AppRegistry } from 'react-native';
import { installBrowserArtViews } from './art-views';
import { installDeviceScreen } from './device';
import { DirectionRoot } from './direction';
import { installBrowserHost } from './host';
import { startShell } from './host/shell';
import { installBrowserPlayer } from './player';
import { installBrowserPorts } from './ports';
import { reloadForRefusedScripts } from './refused-scripts';
import { readSharedLink } from './shared-link';
import { type SurfaceProps, startSurface } from './surface';
import { preloadTexts } from './texts';
import { installBrowserVideoAdView } from './video-ad';
import { installBrowserWebView } from './web-view';

const DESK = '(min-width: 900px) and (hover: hover) and (pointer: fine)';

const root = document.getElementById('root') as HTMLElement;
// ?surface=NAME starts that surface alone, as a route's address does the main app. Other parameters are its props.
const { surface, ...parameters } = Object.fromEntries(new URLSearchParams(location.search));
/**
 * `?a=true&b=false&c=5` gives `true`, `false` and the string '5'; numbers are not converted, and
 * an empty value stays an empty string.
 */
const props: SurfaceProps = Object.fromEntries(
  Object.entries(parameters).map(([name, text]) => [name, text === 'true' || (text !== 'false' && text)]),
);
const sharedLink = readSharedLink(location.pathname);
const isShell = (location.pathname === '/' || sharedLink !== null) && !surface;

/** Takes the document's notice away once something has rendered in its place. */
function removeStartNotice(): void {
  const observer = new MutationObserver(() => {
    if (!root.querySelector('[data-testid], h1')) return;
    observer.disconnect();
    document.getElementById('starting')?.remove();
  });
  observer.observe(root, { childList: true, subtree: true });
}

async function startApp(): Promise<void> {
  preloadTexts();
  // Before the app's first module runs: it reads the ports as it loads.
  installBrowserPorts();
  installBrowserHost();
  installBrowserPlayer();
  installBrowserArtViews();
  installBrowserVideoAdView();
  installBrowserWebView();
  installDeviceScreen();

  // These imports are dynamic because static ones would run the app's modules before the
  // installers above.
  const { MAIN_COMPONENT } = await import('../app/entry');
  const { loadLocalisation } = await import('#app/root');
  const localisation = loadLocalisation();
  void localisation.then(({ locale }) => {
    document.documentElement.lang = locale;
  });
  AppRegistry.setWrapperComponentProvider(() => DirectionRoot);
  if (isShell) startShell(root, { ...props, ...sharedLink }, localisation);
  else startSurface(surface ?? MAIN_COMPONENT, props, root);
}

removeStartNotice();
reloadForRefusedScripts();
// In a frame, `window` differs from `window.top`, so a framed page starts the app itself and not
// another desk.
if (isShell && window === window.top && matchMedia(DESK).matches) {
  const { startDesk } = await import('./desk');
  await startDesk(root);
} else {
  await startApp();
}
