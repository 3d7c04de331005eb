// Only where the engine lacks them: the texts' plural forms, numbers and lists.
import '@formatjs/intl-pluralrules/polyfill.js';
import '@formatjs/intl-numberformat/polyfill.js';
import '@formatjs/intl-listformat/polyfill.js';
import { installNativeHost } from './host';
import { installNativePorts } from './ports';
import { installNativeViews } from './views';

// Before the app's first module runs: it reads the ports as it loads.
installNativePorts();
installNativeHost();
installNativeViews();

require('../app/entry');
