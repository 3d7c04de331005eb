export { CorvaleZelvaneHost, useHasCorvaleZelvaneCard } from './host';
