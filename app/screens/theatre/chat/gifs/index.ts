export { PaletteGifs } from './palette-gifs';
export { usePaletteGifs } from './use-palette-gifs';
