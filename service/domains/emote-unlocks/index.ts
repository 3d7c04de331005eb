/*
 * Connects emote unlocking to the service: the channel's emote variants as a field, three
 * mutations that differ just in their unlock type, and the modifier icons that the variants link
 * to. The mutations share one resolver factory, which settles viewer, channel and settings before
 * unlockEmote takes over.
 */
import { EMOTE_MODIFIERS } from '../../images/emote-modifiers';
import type { Domain, Resolver } from '../../part';
import { pointsSettingsOf } from '../channel-points';
import { type UnlockType, unlockEmote } from './actions';
import { emoteVariantsOf } from './variants';

const unlocking =
  (type: UnlockType): Resolver =>
  (_source, { input }, { service, viewer, world }) => {
    // These checks give unlockEmote an account with both users present. A signed-out viewer and an
    // unknown channel get the same code.
    const channel = world.users.get(input.channelID);
    if (!viewer || !channel) return { error: { code: 'REWARD_FORBIDDEN' } };
    if (!pointsSettingsOf(world, channel).isEnabled) return { error: { code: 'REWARD_DISABLED' } };
    return unlockEmote(service, { viewer, channel }, type, input);
  };

export const emoteUnlocks: Domain = {
  title: 'Emote unlocks',
  resolvers: {
    CommunityPointsChannelSettings: {
      emoteVariants: ({ channel }, _args, { world }) => emoteVariantsOf(world, channel),
    },
    Mutation: {
      unlockRandomSubscriberEmote: unlocking('RANDOM_SUB_EMOTE_UNLOCK'),
      unlockChosenSubscriberEmote: unlocking('CHOSEN_SUB_EMOTE_UNLOCK'),
      unlockChosenModifiedSubscriberEmote: unlocking('CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK'),
    },
  },
  pictures: {
    'emote-modifier'(name) {
      // Takes apart the name that iconOf builds, code first and shade second, as in "code-light".
      // A modifier code that contained a hyphen would be cut short here.
      const [code, shade] = name.split('-');
      const icon = EMOTE_MODIFIERS.find((modifier) => modifier.code === code)?.icon;
      // A shade other than light, or none, gets the dark fill; an unknown code gives null.
      const fill = shade === 'light' ? '#f2f2f5' : '#18181c';
      return icon
        ? {
            width: 24,
            height: 24,
            body: `<path d="${icon}" fill="${fill}" fill-rule="evenodd" stroke="#f2f2f5" stroke-width="1.5" paint-order="stroke"/>`,
          }
        : null;
    },
  },
  thingsToTry: [
    {
      title: 'Unlock emotes with points',
      hint: 'Open the points tray: a random, a chosen or a modified emote.',
      channel: 'orla',
      steps: [['points', { channel: 'orla', balance: 12_000 }]],
    },
  ],
};
