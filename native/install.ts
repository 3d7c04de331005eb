// Only where the engine lacks them: the texts' plural forms, numbers, lists and relative times.
import '@formatjs/intl-pluralrules/polyfill.js';
import '@formatjs/intl-numberformat/polyfill.js';
import '@formatjs/intl-listformat/polyfill.js';
import '@formatjs/intl-relativetimeformat/polyfill.js';
import { installNativeHost } from './host';
import { installNativePorts } from './ports';
import { installNativeViews } from './views';

installNativePorts();
installNativeHost();
installNativeViews();
