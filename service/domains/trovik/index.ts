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
      about: `Hangs up a prize that bursts at ${HEALTH} Zibs. Go on with zelvane-contribute and zelvane-run-out.`,
      example: { channel: 'orla', seconds: 300 },
      run({ channel = 'orla', seconds = 300 }, service) {
        if (!(Number(seconds) > 0)) throw new Error('The seconds must be a number above 0');
        const host = requireChannel(service.world, channel);
        return { id: startTrovik(service, host, { seconds: Number(seconds) }).id };
      },
    },
  },
  thingsToTry: [
    {
      title: 'Break a Trovik',
      hint: 'The crowd needs a minute. Expand the card and gift to land the final swing yourself.',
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
