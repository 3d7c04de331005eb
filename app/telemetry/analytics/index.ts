export * from './capture';
export * from './client';
export * from './host-user-agent';
export * from './surface';
export { bytesToBase64 } from './upload';
export * from './use-flush-on-background';
export * from './use-page-location';
