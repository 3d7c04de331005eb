import { installNativeHost } from './host';
import { installNativePorts } from './ports';

// Before the app's first module runs: it reads the ports as it loads.
installNativePorts();
installNativeHost();

require('../app/entry');
