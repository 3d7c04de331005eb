export * from './library-vmx-client';
