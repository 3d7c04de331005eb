/*
 * Sets up the emotes domain and decides who gets which emotes. A lively world starts with a full
 * collection for the viewer "me", and a control gives the same to another viewer in a chosen size.
 */
import type { Domain } from '../../part';
import { grantEmote, requireUser } from '../../world';
import { GRANTED_EMOTES } from '../../world/data/emotes';
import { addEmote, giveCollection } from './collection';
import { resolvers } from './resolvers';

export { grantEmotes } from './actions';
export { addEmote } from './collection';

/**
 * Spread over the collection's ten owners this makes 57 emotes each. There are 20 words, so tokens
 * repeat with a number from the 21st on: juniperHop, later juniperHop1.
 */
const COLLECTION_SIZE = 570;
const MAX_COLLECTION_SIZE = 5000;

export const emotes: Domain = {
  title: 'Emotes',
  resolvers,
  seed(world) {
    if (world.isLively) giveCollection(world, requireUser(world, 'me'), COLLECTION_SIZE);
  },
  controls: {
    'emote-collection': {
      about: 'Gives a viewer emotes of every section, and modifiers. They show after a reload.',
      example: { viewer: 'me', count: COLLECTION_SIZE },
      run({ viewer = 'me', count = COLLECTION_SIZE }, { world }) {
        // The count must be a real number: the string "5" fails isInteger, while 0 is accepted and
        // still gives the perks and modifiers.
        if (!Number.isInteger(count) || Number(count) < 0 || Number(count) > MAX_COLLECTION_SIZE)
          throw new Error(`The count must be a whole number up to ${MAX_COLLECTION_SIZE}`);
        giveCollection(world, requireUser(world, viewer), Number(count));
      },
    },
  },
  beforePlay: {
    'emotes-granted'({ viewer }, { world }) {
      // addEmote returns the known emote if the id exists, so playing this again adds no second
      // copy to the world.
      for (const emote of GRANTED_EMOTES)
        grantEmote(world, viewer, addEmote(world, { ...emote, owner: null }).id);
    },
  },
  thingsToTry: [
    {
      title: 'Pick emotes',
      hint: 'Tap the smiley and drag the grabber. Hold one of Sable’s emotes to modify it.',
      channel: 'orla',
    },
    {
      title: 'Locked emotes',
      hint: 'Tap the smiley, then an emote with a heart, a lock or a gem.',
      channel: 'kestrel',
      before: [
        ['unfollow', { channel: 'kestrel' }],
        ['subscription', { channel: 'kestrel', tier: null }],
      ],
    },
  ],
};
