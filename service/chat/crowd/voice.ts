import { emoteSetId, hashOf, type World, type WorldUser } from '../../world';

/** How somebody writes. The same person always has the same habits. */
export function inTheirWords(world: World, speaker: WorldUser, channel: WorldUser, text: string): string {
  const habit = hashOf(speaker.login) % 10;
  let said = text;
  // Some people write whole sentences, and some end them with "!!!".
  if (habit < 2 && /^\p{Ll}/u.test(said)) said = said.charAt(0).toUpperCase() + said.slice(1);
  if (habit === 0 && /\p{L}$/u.test(said) && said.includes(' ')) said += '.';
  if (habit === 9) said = said.replace(/!+$/, '!!!');
  return said.replace(/\*/g, () => likedEmote(world, speaker, channel));
}

/** A subscriber shows the channel's own emotes; everybody else has a favourite among the common ones. */
function likedEmote(world: World, { id, login }: WorldUser, channel: WorldUser): string {
  const isSubscribed = world.subscriptions.get(id)?.has(channel.id);
  const own = isSubscribed ? world.emotes.filter(({ setID }) => setID === emoteSetId(channel)) : [];
  const emotes = own.length > 0 ? own : world.emotes.filter(({ setID }) => setID === '0').slice(0, 16);
  const favourite = hashOf(login) + Math.floor(world.random() * 2);
  return emotes[favourite % emotes.length]?.token ?? '';
}
