export { TheatreSheets } from './host';
