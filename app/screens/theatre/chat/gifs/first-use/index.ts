export { useEmotePaletteInitialTab, useGifPickerFtue } from './use-gif-picker-ftue';
