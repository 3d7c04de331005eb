// Imported first, because the app's modules read the ports as they load.
import './install';
import '../app/entry';
