// Only where the engine lacks them: the texts' plural forms and numbers.
import '@formatjs/intl-pluralrules/polyfill.js';
import '@formatjs/intl-numberformat/polyfill.js';
import { installNativeHost } from './host';
import { installNativePorts } from './ports';

// Before the app's first module runs: it reads the ports as it loads.
installNativePorts();
installNativeHost();

require('../app/entry');
