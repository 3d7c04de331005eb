/** What viewers type for each smiley. The service's token for it is the pattern that matches it in chat. */
const SMILEYS: ReadonlyMap<string, string> = new Map([
  ['B-?\\)', 'B)'],
  ['\\:-?[z|Z|\\|]', ':|'],
  ['\\:-?\\)', ':)'],
  ['\\:-?\\(', ':('],
  ['\\:-?(p|P)', ':P'],
  ['\\;-?(p|P)', ';P'],
  ['\\:-?[\\\\/]', ':/'],
  ['\\;-?\\)', ';)'],
  ['R-?\\)', 'R)'],
  [':>', ':>'],
  ['\\:\\&gt\\;', ':>'],
  ['[oO](_|\\.)[oO]', 'O_o'],
  ['\\:-?D', ':D'],
  ['\\:-?(o|O)', ':O'],
  ['>\\\\(', '>('],
  [':-?(?:7|L)', ':7'],
  ['\\:-?(S|s)', ':S'],
  ['#-?[\\\\/]', '#/'],
  ['<\\]', '<]'],
  ['<3', '<3'],
  ['\\&lt\\;3', '<3'],
  ['\\&lt\\;\\]', '<]'],
  ['\\&gt\\;\\(', '>('],
]);

/** The text that is typed for an emote, and read out by screen readers. */
export const emoteDisplayToken = (token: string): string => SMILEYS.get(token) ?? token;
