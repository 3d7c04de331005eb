import { decodeTag } from './tag-text';

/** Tag names to decoded values. */
export type LineTags = Map<string, string>;

/** One line of the chat protocol: `[@tags ][:prefix ]COMMAND params [:trailing]`. */
export interface ParsedIrcLine {
  raw: string;
  tags: LineTags;
  /** The sender: "nick!user@host" for a viewer, else the server's name. */
  prefix?: string;
  command: string;
  /** The parameters; the trailing one is the last. */
  params: string[];
  trailing?: string;
}

// Parses a line's tags. Hot path: scans the text once instead of splitting it twice.
function parseTags(text: string): LineTags {
  const tags: LineTags = new Map();
  let equals = text.indexOf('=');
  for (let start = 0; start <= text.length; ) {
    let end = text.indexOf(';', start);
    if (end < 0) end = text.length;
    // Searching again for every tag would be quadratic on tags without a value.
    if (equals >= 0 && equals < start) equals = text.indexOf('=', start);
    if (equals < 0 || equals >= end) tags.set(text.slice(start, end), 'true');
    else tags.set(text.slice(start, equals), decodeTag(text.slice(equals + 1, end)));
    start = end + 1;
  }
  return tags;
}

function skipSpaces(raw: string, from: number): number {
  let at = from;
  while (raw[at] === ' ') at++;
  return at;
}

/** Reads one line without its line end; null when it breaks the grammar. */
export function parseLine(raw: string): ParsedIrcLine | null {
  let at = 0;
  let tags: LineTags | undefined;
  if (raw[0] === '@') {
    const end = raw.indexOf(' ');
    if (end < 0) return null;
    tags = parseTags(raw.slice(1, end));
    at = end + 1;
  }
  at = skipSpaces(raw, at);
  let prefix: string | undefined;
  if (raw[at] === ':') {
    const end = raw.indexOf(' ', at);
    if (end < 0) return null;
    prefix = raw.slice(at + 1, end);
    at = skipSpaces(raw, end);
  }
  if (at >= raw.length) return null;
  let end = raw.indexOf(' ', at);
  if (end < 0) end = raw.length;
  const line: ParsedIrcLine = { raw, tags: tags ?? new Map(), command: raw.slice(at, end), params: [] };
  if (prefix !== undefined) line.prefix = prefix;
  at = skipSpaces(raw, end);
  while (at < raw.length) {
    if (raw[at] === ':') {
      line.trailing = raw.slice(at + 1);
      line.params.push(line.trailing);
      break;
    }
    end = raw.indexOf(' ', at);
    if (end < 0) end = raw.length;
    line.params.push(raw.slice(at, end));
    at = skipSpaces(raw, end);
  }
  return line;
}

/** Parses a socket message, which holds one or more lines, each ended by CR LF. */
export function parseLines(data: string): ParsedIrcLine[] {
  const lines: ParsedIrcLine[] = [];
  for (const raw of data.split('\r\n')) {
    const line = raw === '' ? null : parseLine(raw);
    if (line) lines.push(line);
  }
  return lines;
}

/** The nick in front of "!", as it came; the whole prefix of a server. */
export function prefixNick({ prefix = '' }: ParsedIrcLine): string {
  const end = prefix.indexOf('!');
  return end < 0 ? prefix : prefix.slice(0, end);
}

/** Inside the app a channel's name is its login: lower case, without "#". */
export const channelName = (text = ''): string => (text[0] === '#' ? text.slice(1) : text).toLowerCase();
