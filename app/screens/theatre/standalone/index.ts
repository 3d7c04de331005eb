export { StandaloneChannelProvider } from './provider';
