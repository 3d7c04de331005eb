export { GifPickerTray } from './gif-picker-tray';
