export { AgeVerification, CaptionSettings, TheatreSheets } from './host';
