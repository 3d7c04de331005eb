export { GifPickerFtueOverlay } from './gif-picker-ftue-overlay';
