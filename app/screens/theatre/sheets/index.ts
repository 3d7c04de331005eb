export { AgeVerification, CaptionSettings, TheatreSheets } from './host';
export { useOpenChannel } from './use-open-channel';
