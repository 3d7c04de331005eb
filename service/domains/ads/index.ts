/*
 * Connects the feed's ad server to the service. Both ad addresses lead to the same handler, and
 * the two controls write to the per-world state that it reads. "ads" sets the switches, while
 * "feed-ads" fills the queue of coming answers.
 */
import type { Domain } from '../../part';
import { drawAdPicture } from './display';
import { ANSWER_KINDS, adServerOf, serveFeedAd } from './server';

export { hasAdsBesideShelves, reserveAdSlot } from './server';

/** The ad server of the feed and the headliner. Only a lively world starts with ads. */
export const ads: Domain = {
  title: 'Feed ads',
  pages: { '/ads/format': serveFeedAd, '/ads/feeds': serveFeedAd },
  pictures: { ad: drawAdPicture },
  controls: {
    ads: {
      about:
        'Turns the ad slots of the feed on or off; "besideShelves" adds one after the recap row and each clips shelf. Applies once the feed reloads.',
      example: { on: true },
      run({ on = true, besideShelves = false }, { world }) {
        // Comparing as text accepts both true and "true", whereas Boolean("false") would be true.
        // Each run sets both switches, so leaving "besideShelves" out turns it off.
        adServerOf(world).isBesideShelves = String(besideShelves) === 'true';
        adServerOf(world).isOn = String(on) === 'true';
      },
    },
    'feed-ads': {
      about: `Chooses the ad server's next answers, each after "delay" seconds: ${ANSWER_KINDS.join(', ')}.`,
      example: { next: ['app', 'video'], delay: 0 },
      run({ next = [], delay = 0 }, { world }) {
        const delayMs = Number(delay) * 1000;
        // The negated comparison also catches NaN, which "delay < 0" would let through: "soon"
        // becomes NaN and is refused, while 7 becomes 7000 ms.
        if (!(delayMs >= 0)) throw new Error('"delay" must be a number of seconds');
        // flat() lets a single name stand for a list of one. The new queue replaces the rest of
        // the old one, but an unknown name throws before the assignment and leaves the old queue
        // in place.
        adServerOf(world).next = [next].flat().map((name) => {
          const kind = ANSWER_KINDS.find((each) => each === name);
          if (!kind) throw new Error(`"${name}" is none of ${ANSWER_KINDS.join(', ')}`);
          return { kind, delayMs };
        });
      },
    },
  },
  thingsToTry: [
    {
      title: 'Ads in the feed',
      hint: 'The third row counts after 4 s on screen. Tap it, or its "Ad" pill. A video ad comes further down, and on Clips.',
      before: [['feed-ads', { next: ['html', 'video'] }]],
    },
    {
      title: 'A slow ad server',
      hint: 'Scroll to the third row: its empty ad slot disappears, and the late ad doesn’t bring it back.',
      before: [['feed-ads', { next: ['html'], delay: 7 }]],
    },
  ],
};
