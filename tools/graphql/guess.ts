/** What the name of a field says about its type. Guesses: whoever drafts a schema reads them over. */

const SINGLE =
  /(settings|details|properties|status|progress|points|roles|stats|options|metadata|permissions|preferences|access|business|address|bonus|success|previous|is|us|ss)$/i;
const NUMBER =
  /(count|total|seconds|minutes|duration|width|height|size|amount|cost|score|rank|position|progress|index|level|percent|balance|months|days|weeks|quantity|offset|threshold|limit|points|votes|ms|zibs|value|users|subs|times|needed|contributed|contributions|remaining|watched|won|created)$/i;

/** Fields that hold a person or a category whatever is asked of them. */
export const KNOWN_HOLDERS: [name: RegExp, type: string][] = [
  [/(user|owner|creator|author|host|sender|recipient|broadcaster|[a-z]By)$/i, 'User'],
  [/(game|categor(y|ies))$/i, 'Game'],
];

export const isPlural = (name: string): boolean => /s$/.test(name) && !SINGLE.test(name);

export const singular = (name: string): string =>
  isPlural(name)
    ? name
        .replace(/ies$/, 'y')
        .replace(/(ch|sh|ss|x)es$/, '$1')
        .replace(/s$/, '')
    : name;

export const pascal = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);

export function leafType(name: string): string {
  if (name === 'id') return 'ID!';
  if (/IDs$/.test(name)) return '[ID!]';
  if (/ID$/.test(name)) return 'ID';
  if (/^(is|has|can|should|was|did)[A-Z]/.test(name)) return 'Boolean';
  if (/([a-z]At|Time|Timestamp|Date)$/.test(name) || name === 'timestamp') return 'Time';
  if (/(ratio|rate|weight|volume)$/i.test(name)) return 'Float';
  if (NUMBER.test(name)) return 'Int';
  return isPlural(name) ? '[String!]' : 'String';
}
