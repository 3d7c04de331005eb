export { type GifPickerFunnel, useGifPickerFunnel } from './funnel';
export { type GifSendOptions, type GifSendState, useGifSend } from './use-gif-send';
