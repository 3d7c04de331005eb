export { ChannelPointsContext, ChannelPointsProvider, withChannelPointsContext } from './context';
