export { ChannelProfileScreen } from './screen';
