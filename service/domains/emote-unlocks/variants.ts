import { EMOTE_MODIFIERS } from '../../images/emote-modifiers';
import { emoteSetId, type World, type WorldEmote, type WorldUser } from '../../world';

const iconOf = (code: string, shade: string) => ({ url: `/images/emote-modifier/${code}-${shade}.svg` });

/** A modified emote has a set of its own, so that a subscription doesn't include it. */
const modified = (emote: WorldEmote, code: string): WorldEmote => ({
  ...emote,
  id: `${emote.id}_${code}`,
  token: `${emote.token}_${code}`,
  setID: `modified-${emote.setID}`,
});

/** A channel's subscriber emotes, each with every modification. */
export const emoteVariantsOf = (world: World, channel: WorldUser) =>
  world.emotes
    .filter(({ setID }) => setID === emoteSetId(channel))
    .map((emote) => ({
      id: emote.id,
      isUnlockable: true,
      emote,
      modifications: EMOTE_MODIFIERS.map(({ code, title }) => ({
        id: `${emote.id}_${code}`,
        title,
        emote: modified(emote, code),
        modifier: { id: code, title, iconDark: iconOf(code, 'dark'), iconLight: iconOf(code, 'light') },
      })),
    }));
