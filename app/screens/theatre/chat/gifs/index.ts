export { PaletteGifs } from './palette-gifs';
export { usePaletteState } from './palette-state';
export { useOffersGifs } from './use-offers-gifs';
