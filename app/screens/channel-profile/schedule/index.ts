export { ChannelProfileSchedule } from './schedule';
