/*
 * Turns a raw or already parsed line into a chat event: the message, user notice and notice
 * parsers are tried in turn, and null means none took it.
 */
import type { ChatEvent } from '../events';
import { parsePrivmsgLine } from './chat-message';
import { type ParsedIrcLine, parseLine } from './line';
import { parseUserNoticeLine } from './notices';
import { parseNoticeLine } from './room';

export const parseChatEventFromParsed = (line: ParsedIrcLine): ChatEvent | null =>
  parsePrivmsgLine(line) ?? parseUserNoticeLine(line) ?? parseNoticeLine(line);

export function parseChatEvent(raw: string): ChatEvent | null {
  const line = parseLine(raw);
  return line && parseChatEventFromParsed(line);
}
