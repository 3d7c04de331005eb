/*
 * Fills a category with generated live channels. A call checks the category and the count before
 * it creates anything, so bad input leaves the world unchanged. Each channel takes its id, login,
 * language, tags and audience from one running index, which makes the result repeatable. That
 * index is kept per world and carries on between calls, so a second call continues with new ids
 * instead of meeting the earlier ones.
 */
import { createChannel, hashOf, perWorld, requireGame, type World } from '../../world';

const FIRST_ID = 700_000;
const MAX_COUNT = 500;
const FIRST_NAMES = ['amber', 'brisk', 'cobalt', 'dusky', 'early', 'fern', 'gentle'];
const LAST_NAMES = ['heron', 'kettle', 'lark', 'marten', 'newt'];
const COLORS = ['#2A9D8F', '#E76F51', '#577590', '#B5838D', '#8AB17D', '#E9C46A', '#7678ED'];
const TAGS = ['Chill', 'Cosy', 'Questions', 'Stories', 'Speedrun'];
const VOICES = [
  { language: 'EN', tag: 'English', title: 'Tea first, then your questions' },
  { language: 'FR', tag: 'Français', title: 'On refait le monde ce soir' },
  { language: 'DE', tag: 'Deutsch', title: 'Feierabendrunde mit euch' },
  { language: 'ES', tag: 'Español', title: 'Una tarde sin prisas' },
] as const;

const tallyOf = perWorld(() => ({ added: 0 }));

const pick = <T>(list: readonly T[], index: number) => list[index % list.length] as T;

/** Adds channels that go live in a category, in four languages and with varied tags and audiences. */
export function streamMany(world: World, slug: string, count: number): void {
  requireGame(world, slug);
  if (!Number.isInteger(count) || count < 1 || count > MAX_COUNT)
    throw new Error(`"count" must be a whole number from 1 to ${MAX_COUNT}`);
  for (let left = count; left > 0; left--) {
    // The increment returns the old value, so the first channel of a world has index 0 and id
    // 700000.
    const index = tallyOf(world).added++;
    // Index 36 gives 36 % 7 = 1 and 36 % 5 = 1, so the login is brisk_kettle37. The name pairs
    // repeat after 35 channels; the number at the end keeps the logins apart.
    const login = `${pick(FIRST_NAMES, index)}_${pick(LAST_NAMES, index)}${index + 1}`;
    const { language, tag, title } = pick(VOICES, index);
    const channel = createChannel(world, String(FIRST_ID + index), {
      login,
      about: 'New here, and glad of company.',
      color: pick(COLORS, index),
      language,
      title,
      game: slug,
      viewers: 1 + (hashOf(login) % 400),
      tags: [tag, pick(TAGS, index)],
      shape: index % 9 === 8 ? 'portrait' : undefined,
      traits: ['no-archive'],
      past: [],
      clips: [],
    });
    world.setLive(channel, true);
  }
}
