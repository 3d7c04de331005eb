export { ChannelProfileHome } from './home';
