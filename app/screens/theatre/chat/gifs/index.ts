export { PaletteGifs } from './palette-gifs';
export { paletteTab } from './palette-state';
export { useOffersGifs } from './use-offers-gifs';
