import { AppRegistry } from 'react-native';
import { installBrowserPorts } from './ports';

// Before the app's first module runs: it reads the ports as it loads.
installBrowserPorts();

const { MAIN_COMPONENT } = await import('../app/entry');

// ?surface=NAME starts an embedded surface in place of the main app; the other parameters are its properties.
const { surface = MAIN_COMPONENT, ...initialProps } = Object.fromEntries(
  new URLSearchParams(location.search),
);
AppRegistry.runApplication(surface, { initialProps, rootTag: document.getElementById('root') });
