export { ChannelProfileHeader } from './header';
