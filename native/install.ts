// Polyfills for plural forms, numbers, lists and relative times. They install only what the engine lacks.
import '@formatjs/intl-pluralrules/polyfill.js';
import '@formatjs/intl-numberformat/polyfill.js';
import '@formatjs/intl-listformat/polyfill.js';
import '@formatjs/intl-relativetimeformat/polyfill.js';
import { installNativeHost } from './host';
import { correctMeasuring } from './measuring';
import { installNativePorts } from './ports';
import { installNativeViews } from './views';

installNativePorts();
installNativeHost();
installNativeViews();
correctMeasuring();
