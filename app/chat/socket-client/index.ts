export * from './use-chat';
export * from './vmx-client';
