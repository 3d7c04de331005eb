// Imported first, because the app's modules read the ports as they load.
import './install';
import '../app/entry';
import { AppRegistry } from 'react-native';

// Android runs the app's timers in the background only while a task is under way. The host ends this one.
AppRegistry.registerHeadlessTask('VexoraPlayback', () => () => new Promise<void>(() => {}));
