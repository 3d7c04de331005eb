export { EndedPurchases } from './ended-purchases';
