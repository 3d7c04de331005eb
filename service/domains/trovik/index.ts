/*
 * Ties the prize's assets, scene and start control into one domain. The control starts only the
 * train and leaves the hits to other controls, while the scene also supplies a crowd that
 * contributes.
 */
import type { Domain } from '../../part';
import { requireChannel } from '../../world';
import { HEALTH, startTrovik } from './actions';
import { assetPages } from './assets';
import { trovikScene } from './scene';

export { trovikRules } from './actions';

export const trovik: Domain = {
  title: 'Trovik',
  flags: { 'pemmaro-trovik': true },
  pages: assetPages,
  scenes: { trovik: { weight: 1, play: trovikScene } },
  controls: {
    'trovik-start': {
      about: `Starts a Trovik whose prize breaks at ${HEALTH} Zibs. zelvane-contribute hits it; zelvane-run-out ends its time.`,
      example: { channel: 'orla', seconds: 300 },
      run({ channel = 'orla', seconds = 300 }, service) {
        // Written as a negated comparison so that NaN is refused too: "soon" becomes NaN, and `NaN
        // <= 0` would be false and let it through. It runs before the start, so a bad value leaves
        // no train behind.
        if (!(Number(seconds) > 0)) throw new Error('The seconds must be a number above 0');
        const host = requireChannel(service.world, channel);
        return { id: startTrovik(service, host, { seconds: Number(seconds) }).id };
      },
    },
  },
  thingsToTry: [
    {
      title: 'Break a Trovik',
      hint: 'The crowd takes a minute to break it. Expand the card and gift to make the last hit yourself.',
      channel: 'orla',
      before: [['zelvane-end', { channel: 'orla', reason: 'EXPIRED' }]],
      steps: [['perform', { scene: 'trovik', channel: 'orla' }]],
    },
    {
      title: 'A Trovik runs out of time',
      hint: 'Only those who gave get a reward.',
      channel: 'orla',
      before: [['zelvane-end', { channel: 'orla', reason: 'EXPIRED' }]],
      steps: [['perform', { scene: 'trovik', channel: 'orla', ending: 'expired' }]],
    },
  ],
};
