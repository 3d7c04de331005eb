export type { NimboTrayProps } from './props';
export { NimboTrayPurchase, type NimboTrayPurchaseProps } from './purchase-section';
export { NimboTraySheet } from './sheet';
