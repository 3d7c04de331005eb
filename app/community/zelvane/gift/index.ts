export { useZelvaneGiftAction } from './gift-action';
