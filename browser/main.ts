import './fonts.css';
import { AppRegistry } from 'react-native';
import { DirectionRoot } from './direction';
import { installBrowserHost } from './host';
import { installBrowserPlayer } from './player';
import { installBrowserPorts } from './ports';

// Before the app's first module runs: it reads the ports as it loads.
installBrowserPorts();
installBrowserHost();
installBrowserPlayer();

const { MAIN_COMPONENT } = await import('../app/entry');

// ?surface=NAME starts an embedded surface in place of the main app; the other parameters are its properties.
const { surface = MAIN_COMPONENT, ...properties } = Object.fromEntries(new URLSearchParams(location.search));
const initialProps = Object.fromEntries(
  Object.entries(properties).map(([name, text]) => [name, text === 'true' || (text !== 'false' && text)]),
);
AppRegistry.setWrapperComponentProvider(() => DirectionRoot);
AppRegistry.runApplication(surface, {
  initialProps: { userAgent: navigator.userAgent, ...initialProps },
  rootTag: document.getElementById('root'),
});
