import './fonts.css';
import { AppRegistry } from 'react-native';
import { installBrowserArtViews } from './art-views';
import { installDeviceScreen } from './device';
import { DirectionRoot } from './direction';
import { installBrowserHost } from './host';
import { startShell } from './host/shell';
import { installBrowserPlayer } from './player';
import { installBrowserPorts } from './ports';
import { type SurfaceProps, startSurface } from './surface';
import { installBrowserVideoAdView } from './video-ad';
import { installBrowserWebView } from './web-view';

const DESK = '(min-width: 900px) and (hover: hover) and (pointer: fine)';

const root = document.getElementById('root') as HTMLElement;
// ?surface=NAME starts that surface alone, as a route's address does the main app. Other parameters are its props.
const { surface, ...parameters } = Object.fromEntries(new URLSearchParams(location.search));
const props: SurfaceProps = Object.fromEntries(
  Object.entries(parameters).map(([name, text]) => [name, text === 'true' || (text !== 'false' && text)]),
);
const isShell = location.pathname === '/' && !surface;

async function startApp(): Promise<void> {
  // Before the app's first module runs: it reads the ports as it loads.
  installBrowserPorts();
  installBrowserHost();
  installBrowserPlayer();
  installBrowserArtViews();
  installBrowserVideoAdView();
  installBrowserWebView();
  installDeviceScreen();

  const { MAIN_COMPONENT } = await import('../app/entry');
  AppRegistry.setWrapperComponentProvider(() => DirectionRoot);
  if (isShell) startShell(root, props);
  else startSurface(surface ?? MAIN_COMPONENT, props, root);
}

if (isShell && window === window.top && matchMedia(DESK).matches) {
  const { startDesk } = await import('./desk');
  await startDesk(root);
} else {
  await startApp();
}
