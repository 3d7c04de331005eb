export { CorvaleDisclosures } from './disclosures';
