export { CaptionSettings, TheatreSheets } from './host';
