export { buildCheermoteImageUrl, type CheermoteImage, cheermoteScaleForPixelRatio } from './images';
export { CHAT_CHEERMOTES_QUERY } from './query';
