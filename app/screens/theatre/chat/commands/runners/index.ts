// A runner's handler resolves with a notice for chat, or null when there is nothing to say. None rejects.
export { useAnnouncementCommand } from './announcement';
export { BlockCommandConfirmationDialog, useBlockCommands, useBlockConfirmation } from './block';
export { useColorCommand } from './color';
export { useCostreamCommands } from './costream';
export { useMarkerCommand } from './marker';
export { useRosterCommands } from './rosters';
export { useShoutoutCommand } from './shoutout';
export { useUserCardCommand } from './user-card';
export { useVoteCommand } from './vote';
export { useWhisperCommand } from './whisper';
