export { type GifPickerFunnel, useGifPickerFunnel } from './funnel';
export { type GifSendOptions, useGifSend } from './use-gif-send';
