/*
 * Offers a control that renames a user in place, so whoever holds the same object sees the new
 * name. The login follows the display name in lower case: Pippin gives pippin.
 */
import type { Domain } from '../../part';
import { requireUser } from '../../world';
import { resolvers } from './resolvers';

export const users: Domain = {
  title: 'Users',
  resolvers,
  controls: {
    rename: {
      about: 'Somebody changes their name. What they have written keeps the old one.',
      example: { login: 'mira', to: 'Pippin' },
      run({ login, to }, { world }) {
        const displayName = String(to);
        if (world.userByLogin(displayName)) throw new Error(`"${displayName}" is taken`);
        Object.assign(requireUser(world, login), { login: displayName.toLowerCase(), displayName });
      },
    },
  },
};
