export { sleep as setTimeout } from './host';
