export { CorvaleSheets } from './host';
