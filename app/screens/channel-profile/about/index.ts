export { ChannelProfileAbout } from './about';
