export { PaletteGifs } from './palette-gifs';
export { paletteTab, unlockingEmote } from './palette-state';
export { useOffersGifs } from './use-offers-gifs';
