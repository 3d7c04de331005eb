import { toLatinDigits } from '#app/platform';
import { ROOM_MODE_ACTIONS } from '#app/pubsub';
import { sanitizeDurationArg } from './arguments';
import type { ModerationContext } from './context';

/** Moderator commands that are sent as chat lines, and so need the connection. */
export const ROOM_MODE_COMMANDS: ReadonlySet<string> = new Set(ROOM_MODE_ACTIONS);

/** The commands that the chat server and analytics know by another name. */
const WIRE_NAMES = new Map([
  ['uniquechat', 'r9kbeta'],
  ['uniquechatoff', 'r9kbetaoff'],
]);

/** The commands that take a duration, with the length of its unit in seconds. */
const DURATION_UNITS = new Map([
  ['followers', 60],
  ['slow', 1],
]);

/** Sends a room-mode command; the chat server announces the outcome. False for any other command. */
export function runRoomMode(context: ModerationContext, command: string, args: string): boolean {
  if (!ROOM_MODE_COMMANDS.has(command)) return false;
  const name = WIRE_NAMES.get(command) ?? command;
  const unit = DURATION_UNITS.get(command);
  const duration = unit ? toLatinDigits(args.trim()) : '';
  context.send(duration ? `/${name} ${duration}` : `/${name}`);
  context.trackChannelModeration(name, sanitizeDurationArg(duration, unit));
  return true;
}
