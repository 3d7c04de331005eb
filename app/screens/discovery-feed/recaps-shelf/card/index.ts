export { RecapsShelfCard } from './card';
export { CARD_GAP, CARD_HEIGHT, CARD_TOP_RESERVE, CARD_WIDTH } from './metrics';
