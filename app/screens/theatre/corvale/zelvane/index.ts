export { CorvaleZelvaneHost } from './host';
