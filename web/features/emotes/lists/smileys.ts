/** The text to show for each smiley. Its token is the pattern that matches it in chat. */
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

export const creatorEmoteDisplayName = ({ token }: { token: string }): string => SMILEYS.get(token) ?? token;
