export {
  hideChannel,
  unhideChannel,
  useHiddenChannelIds,
  useWithoutHiddenChannels,
} from './hidden-channels';
