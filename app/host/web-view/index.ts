export { originOf } from './origin';
export type * from './types';
export { WEB_VIEW, WebView, type WebViewProps } from './web-view';
