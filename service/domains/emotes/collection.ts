import { EMOTE_MODIFIERS } from '../../images/emote-modifiers';
import {
  grantEmote,
  grantEmoteModifiers,
  requireChannel,
  type World,
  type WorldEmote,
  type WorldUser,
} from '../../world';

const WORDS =
  'Hop Nap Sip Zoom Boop Yay Hmm Oops Wow Hug Lurk Pout Dance Snack Cozy Dizzy Salute Peek Melt Bonk'.split(
    ' ',
  );
const OWNERS = [
  'juniper',
  'pax',
  'tamsin',
  'brio',
  'sol',
  'lumi',
  'minji_draws',
  'river_otis',
  'ferrywoman',
  'emberline',
];
/** The owner whose emotes come as a commerce mega-set. */
const MEGA_SET_OWNER = 'emberline';

/** Emotes without an owner, by type: one for each kind of section. */
const PERKS = {
  AURIX: ['AuriGlow', 'AuriCrown'],
  NIMBO: ['NimboPuff', 'NimboZap'],
  TWO_FACTOR: ['SafeKeep'],
  TROVIK: ['TrovTrot', 'TrovTada'],
  CHANNEL_POINTS: ['PointyPal'],
};

/** Adds an emote to the world, unless its id is there already. */
export function addEmote(
  world: World,
  fields: Pick<WorldEmote, 'id' | 'setID' | 'token'> & { type: string; owner: WorldUser | null },
): WorldEmote {
  const known = world.emotes.find(({ id }) => id === fields.id);
  if (known) return known;
  const emote: WorldEmote = { __typename: 'Emote', assetType: 'STATIC', ...fields };
  world.emotes.push(emote);
  return emote;
}

/** Gives a user emotes of every section, `count` of them from other channels, and the modifiers of sable's. */
export function giveCollection(world: World, user: WorldUser, count: number): void {
  const owners = OWNERS.map((login) => requireChannel(world, login));
  const bundled = Array.from({ length: count }, (_, index) => {
    const owner = owners[index % owners.length] as WorldUser;
    const place = Math.floor(index / owners.length);
    const round = Math.floor(place / WORDS.length);
    return {
      id: `${owner.id}-bundle-${place}`,
      setID: `bundle-${owner.id}`,
      token: `${owner.login.replace(/_.*/, '')}${WORDS[place % WORDS.length]}${round || ''}`,
      type: owner.login === MEGA_SET_OWNER ? 'MEGA_COMMERCE' : 'SUBSCRIPTIONS',
      owner,
    };
  });
  const perks = Object.entries(PERKS).flatMap(([type, tokens]) =>
    tokens.map((token) => ({ id: `perk-${token}`, setID: `perks-${type}`, token, type, owner: null })),
  );
  for (const fields of [...bundled, ...perks]) grantEmote(world, user, addEmote(world, fields).id);
  grantEmoteModifiers(
    world,
    user,
    requireChannel(world, 'sable'),
    EMOTE_MODIFIERS.map(({ code }) => code),
  );
}
