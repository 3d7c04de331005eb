export { RecipientGiftSheet } from './sheet';
