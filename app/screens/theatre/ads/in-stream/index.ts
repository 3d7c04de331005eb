export { InStreamAdServices } from './services';
