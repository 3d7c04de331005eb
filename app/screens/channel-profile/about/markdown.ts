import { Lexer, type MarkedToken, type Token, type Tokens } from 'marked';
import { OUTSIDE_LIMITS } from '#app/platform';

const NAMED_ENTITIES = new Map(
  Object.entries({ amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: '\u00a0', copy: '©' }),
);
const MAX_CODE_POINT = 0x10ffff;

/** Narrows the lexer's tokens: it makes generic ones only for extensions, and we use none. */
export const builtIn = (tokens: Token[] = []) => tokens as MarkedToken[];

/** Parses what a streamer wrote. A text that would take the lexer seconds shows as it was typed. */
export function parseMarkdown(description: string): MarkedToken[] {
  const source = description.slice(0, OUTSIDE_LIMITS.panelLength);
  const asTyped: MarkedToken = { type: 'code', raw: source, text: source };
  // For each of these marks, the lexer searches the rest of the paragraph for its partner.
  const marks = source.match(/[*_~]+/g) ?? [];
  if (marks.length > OUTSIDE_LIMITS.panelMarks) return [asTyped];
  try {
    return builtIn(Lexer.lex(source, { gfm: true, breaks: true }));
  } catch {
    // Thousands of nested quotes overflow the lexer's stack.
    return [asTyped];
  }
}

/** Resolves character references, which the lexer leaves for an HTML parser. */
export const decodeEntities = (text: string): string =>
  text.replace(/&(?:#(\d+|x[\da-f]+)|([a-z]+));/gi, (whole, number?: string, name = '') => {
    if (!number) return NAMED_ENTITIES.get(name) ?? whole;
    const codePoint = Number(`0${number}`);
    return codePoint <= MAX_CODE_POINT ? String.fromCodePoint(codePoint) : whole;
  });

/** A token's words without their formatting. */
export function plainTextOf(token: MarkedToken): string {
  if ('tokens' in token && token.tokens) return builtIn(token.tokens).map(plainTextOf).join('');
  if (token.type === 'br') return '\n';
  if (token.type === 'codespan') return token.text;
  // The list renders its items' boxes.
  if (token.type === 'checkbox') return '';
  return 'text' in token ? decodeEntities(token.text) : token.raw;
}

export type ParagraphRun =
  { kind: 'text'; tokens: MarkedToken[] } | { kind: 'image'; image: Tokens.Image; href?: string };

function imageRunOf(token: MarkedToken): ParagraphRun | null {
  if (token.type === 'image') return { kind: 'image', image: token };
  if (token.type !== 'link') return null;
  const [only, ...others] = builtIn(token.tokens);
  return only?.type === 'image' && others.length === 0
    ? { kind: 'image', image: only, href: token.href }
    : null;
}

/** Splits a paragraph at its images, which can't be sized inside a native text. */
export function runsOf(tokens: MarkedToken[]): ParagraphRun[] {
  const runs: ParagraphRun[] = [];
  for (const token of tokens) {
    const image = imageRunOf(token);
    const last = runs.at(-1);
    if (image) runs.push(image);
    else if (last?.kind === 'text') last.tokens.push(token);
    else if (token.raw.trim()) runs.push({ kind: 'text', tokens: [token] });
  }
  return runs;
}
