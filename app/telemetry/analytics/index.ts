export * from './capture';
export * from './client';
export { CLIENT_APP } from './envelope';
export * from './host-user-agent';
export { bytesToBase64 } from './upload';
export * from './use-flush-on-background';
