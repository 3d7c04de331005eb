import { AppRegistry } from 'react-native';
import { App } from './root';

/** The name under which the host starts the main app. */
export const MAIN_COMPONENT = 'VexoraRN';

AppRegistry.registerComponent(MAIN_COMPONENT, () => App);
