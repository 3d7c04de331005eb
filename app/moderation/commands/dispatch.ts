/*
 * Maps each command name to the function that runs it. Room modes get the first try and the table
 * takes what they leave, while the exported set of names is built from both sources and so follows
 * any entry added to either.
 */
import { runBan, runTimeout, runUnbanOrUntimeout } from './bans';
import type { ModerationContext } from './context';
import { runLowTrust } from './low-trust';
import { runLeadMod, runMod, runUnleadMod, runUnmod, runUnvip, runVip } from './roles';
import { ROOM_MODE_COMMANDS, runRoomMode } from './room-modes';
import { runShield } from './shield';
import { runWarn } from './warn';

/**
 * Runners that serve several commands are wrapped to fix their last argument. The shield entries
 * also discard the typed text, so "/shield now" equals "/shield".
 */
const RUNNERS = new Map<string, (context: ModerationContext, args: string) => void>([
  ['ban', runBan],
  ['unban', (context, args) => runUnbanOrUntimeout(context, args, false)],
  ['timeout', runTimeout],
  ['untimeout', (context, args) => runUnbanOrUntimeout(context, args, true)],
  ['warn', runWarn],
  ['mod', runMod],
  ['unmod', runUnmod],
  ['vip', runVip],
  ['unvip', runUnvip],
  ['leadmod', runLeadMod],
  ['unleadmod', runUnleadMod],
  ['shield', (context) => runShield(context, true)],
  ['shieldoff', (context) => runShield(context, false)],
  ['monitor', (context, args) => runLowTrust(context, args, 'monitor')],
  ['unmonitor', (context, args) => runLowTrust(context, args, 'unmonitor')],
  ['restrict', (context, args) => runLowTrust(context, args, 'restrict')],
  ['unrestrict', (context, args) => runLowTrust(context, args, 'unrestrict')],
]);

/** The moderators' commands on a channel's chat or on one chatter. */
export const MODERATION_COMMANDS: ReadonlySet<string> = new Set([...ROOM_MODE_COMMANDS, ...RUNNERS.keys()]);

/** Starts a command; its outcome arrives through the context's sinks. Only the service checks permissions. */
export function runModerationCommand(context: ModerationContext, command: string, args: string): void {
  // A false result from `runRoomMode` passes the command on to the table. A name missing there too
  // is ignored without a notice.
  if (!runRoomMode(context, command, args)) RUNNERS.get(command)?.(context, args);
}
