export {
  mapReplayPage,
  nextReplayPageVariables,
  type ReplayComment,
  type ReplayLine,
  type ReplayPage,
  replayPageVariables,
} from './comments';
export type { MutedSegment, VodMetadataModel } from './metadata';
export {
  CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY,
  CORVALE_VOD_GATE_QUERY,
  CORVALE_VOD_LINKED_COMMENT_QUERY,
} from './queries';
export { useCorvaleVodData } from './use-vod-data';
