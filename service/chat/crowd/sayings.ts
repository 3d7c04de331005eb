import { SHOUTS, SMALL_TALK, TALK } from './talk';

/** What the crowd says about a category, as single texts without speakers or emotes. */
export function sayingsAbout(gameSlug: string): string[] {
  const { conversations = [], shouts = [] } = TALK.get(gameSlug) ?? {};
  const turns = [...conversations, ...SMALL_TALK].flat().map((turn) => turn.replace(/^[\w>]+: /, ''));
  return [...turns, ...shouts, ...SHOUTS]
    .map((text) => text.replaceAll('*', '').trim())
    .filter((text) => text !== '' && !text.includes('{'));
}
