/*
 * Holds the country that a world's requests come from, "NL" until a control changes it, and
 * records audit pings. The query and countryOf read the same state, so they always agree.
 */
import { send } from '../../http';
import type { Domain } from '../../part';
import { addRecord } from '../../records';
import { perWorld, type World } from '../../world';

const placeOf = perWorld(() => ({ country: 'NL' }));

export const countryOf = (world: World): string => placeOf(world).country;

const PING_NAMES: Record<string, string> = { 1: 'start', 3: 'end' };

/** The country that requests come from, and the audit pings that viewers in one of them send. */
export const audience: Domain = {
  title: 'Audience measurement',
  resolvers: {
    Query: { requestInfo: (_source, _args, { world }) => ({ countryCodeAlpha2: placeOf(world).country }) },
  },
  controls: {
    'set-country': {
      about: 'Sets the country that requests come from. The app asks once, when it starts.',
      example: { country: 'US' },
      run({ country }, { world }) {
        // Only the form is checked: "us" passes and is stored as "US", "USA" is refused, and "zz"
        // would pass. A refused value leaves the old country in place.
        if (typeof country !== 'string' || !/^[a-z]{2}$/i.test(country)) {
          throw new Error('"country" must be a code of two letters.');
        }
        placeOf(world).country = country.toUpperCase();
      },
    },
  },
  pages: {
    '/cgi-bin/gn'({ response, url: { searchParams } }, { world }) {
      // "pingtype=3" is recorded as "end", while a missing type or one such as 2 becomes
      // "unknown". The ping is recorded either way with its parameters; of a repeated one, the
      // last value stays.
      const name = PING_NAMES[searchParams.get('pingtype') ?? ''] ?? 'unknown';
      addRecord(world, 'audit-ping', name, Object.fromEntries(searchParams));
      return send(response, 204, 'text/plain', '');
    },
  },
  thingsToTry: [
    {
      title: 'Audit pings',
      hint: 'Pause and play: /service lists a ping for each.',
      channel: 'orla',
      before: [['set-country', { country: 'US' }]],
    },
  ],
};
