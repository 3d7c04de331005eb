import { userEmoteEntitlements } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import { grantEmote, type WorldEmote, type WorldUser } from '../../world';

/** Groups emotes into their sets. A set belongs to its emotes' owner. */
export const setsOf = (emotes: readonly WorldEmote[]) =>
  [...new Set(emotes.map(({ setID }) => setID))].map((id) => {
    const members = emotes.filter(({ setID }) => setID === id);
    return { id, emotes: members, owner: members[0]?.owner };
  });

/** Gives a user emotes of the world, and tells their app. */
export function grantEmotes(
  { world, publish }: ServiceContext,
  user: WorldUser,
  emotes: readonly WorldEmote[],
): void {
  if (emotes.length === 0) return;
  for (const { id } of emotes) grantEmote(world, user, id);
  publish(userEmoteEntitlements(user.id), {
    action: 'GRANT',
    user_id: user.id,
    emote_sets: setsOf(emotes).map(({ id, owner, emotes }) => ({
      id,
      owner: owner && { id: owner.id, login: owner.login, display_name: owner.displayName },
      emotes: emotes.map(({ id, token, type }) => ({ id, token, type })),
    })),
  });
}
