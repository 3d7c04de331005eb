import { type ChatEvent, type ChatLineEntry, type ChatRoomState, isModeLine } from '../events';
import { roomStateModeChanges } from '../wire';

/** The channel's chat rules in force. */
export interface RoomModes {
  /** Seconds to wait between messages; 0 while slow mode is off. */
  slowModeSeconds: number;
  slowModeEnabled: boolean;
  /** Minutes that a viewer must have followed; 0 admits any follower, null everybody. */
  followerOnlyMinutes: number | null;
  emoteOnly: boolean;
  subsOnly: boolean;
  /** True while unique chat is on. */
  r9k: boolean;
}

export const EMPTY_ROOM_MODES: RoomModes = Object.freeze({
  slowModeSeconds: 0,
  slowModeEnabled: false,
  followerOnlyMinutes: null,
  emoteOnly: false,
  subsOnly: false,
  r9k: false,
});

export function foldRoomModeLine(modes: RoomModes, line: ChatEvent): RoomModes {
  if (!isModeLine(line)) return modes;
  switch (line.type) {
    case 'slowmode':
      return { ...modes, slowModeEnabled: line.enabled, slowModeSeconds: line.enabled ? line.length : 0 };
    case 'followeronlymode':
      return { ...modes, followerOnlyMinutes: line.enabled ? line.length : null };
    case 'emoteonlymode':
      return { ...modes, emoteOnly: line.enabled };
    case 'subonlymode':
      return { ...modes, subsOnly: line.enabled };
    case 'r9kmode':
      return { ...modes, r9k: line.enabled };
  }
}

export const foldRoomModes = (entries: readonly ChatLineEntry[]): RoomModes =>
  entries.reduce((modes, { line }) => foldRoomModeLine(modes, line), EMPTY_ROOM_MODES);

const isSame = (a: RoomModes, b: RoomModes): boolean =>
  a.slowModeSeconds === b.slowModeSeconds &&
  a.slowModeEnabled === b.slowModeEnabled &&
  a.followerOnlyMinutes === b.followerOnlyMinutes &&
  a.emoteOnly === b.emoteOnly &&
  a.subsOnly === b.subsOnly &&
  a.r9k === b.r9k;

/** Applies a room-state snapshot. Returns the same object when nothing changed. */
export function foldRoomModeSnapshot(modes: RoomModes, snapshot: ChatRoomState): RoomModes {
  const { channel } = snapshot;
  const lines = roomStateModeChanges({ channel }, snapshot, { id: '', vmxSentTs: 0, channel });
  const next = lines.reduce(foldRoomModeLine, modes);
  return isSame(next, modes) ? modes : next;
}
