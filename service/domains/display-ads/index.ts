/*
 * Lets a developer offer display ads in a channel's stream, choose what they show and make them
 * fail. The control and the scene share one path: their input is checked, written into a decision
 * and handed to the media code together with a length and a count. A planned fault takes another
 * way, as state of the world that the ad server's module holds, so it needs no offer.
 */
import { offerDisplayAds } from '../../media';
import type { ControlInput, Domain } from '../../part';
import { requireChannel, type World, type WorldUser } from '../../world';
import { CREATIVES, type Creative, type Format, SIZES } from './creatives';
import { FAULTS, plannedFaultOf, serveDisplayAd, writeDecision } from './server';

export { asTestAd, isTestRequest } from './test-ads';
export { CREATIVES };

/**
 * Both the length of an offer that names none and the scene's pause after its offer.
 */
const DEFAULT_SECONDS = 30;

/**
 * Narrows loose input to one of the known names. A missing value stays undefined, which leaves the
 * choice to the receiver; an unknown one throws an error that lists the valid names.
 */
function choose<T extends string>(value: unknown, choices: readonly T[]): T | undefined {
  const choice = choices.find((each) => each === value);
  if (value !== undefined && !choice) throw new Error(`"${value}" is none of ${choices.join(', ')}`);
  return choice;
}

function offer(world: World, channel: WorldUser, input: ControlInput): void {
  // Written before anything is offered, so a misspelled format, creative or fault throws without
  // leaving an offer behind.
  const decision = writeDecision({
    format: choose(input.format, Object.keys(SIZES) as Format[]),
    creative: choose(input.creative, Object.keys(CREATIVES) as Creative[]),
    fault: choose(input.fault, FAULTS),
  });
  // The numbers are converted because control input is loosely typed: a count of "2" becomes 2,
  // and a missing one becomes 1.
  offerDisplayAds(world, channel, {
    seconds: Number(input.seconds ?? DEFAULT_SECONDS),
    count: Number(input.count ?? 1),
    decision,
  });
}

export const displayAds: Domain = {
  title: 'Display ads',
  pages: { '/ads': serveDisplayAd },
  controls: {
    'display-ad': {
      about: `Offers display ads in a stream. format: ${Object.keys(SIZES).join(', ')} (default: by orientation). creative: ${Object.keys(CREATIVES).join(', ')}. fault: ${FAULTS.join(', ')}.`,
      example: { channel: 'orla', seconds: 30, count: 2, creative: 'link' },
      run: (input, { world }) => offer(world, requireChannel(world, input.channel), input),
    },
    'display-ad-fault': {
      about: `Makes the next request for a display ad fail, also one forced by the developer tools: ${FAULTS.join(', ')}.`,
      example: { fault: 'no-fill' },
      run({ fault }, { world }) {
        // Changes the world's shared record in place. Calling the control without a fault sets
        // undefined, which withdraws one planned earlier.
        plannedFaultOf(world).fault = choose(fault, FAULTS);
      },
    },
  },
  scenes: {
    'display-ad': {
      weight: 1,
      // The scene's options take the place of the control's input, so they accept the same format,
      // creative, fault, seconds and count.
      *play({ world, channel, options }) {
        offer(world, channel, options);
        yield DEFAULT_SECONDS;
      },
    },
  },
  thingsToTry: [
    {
      title: 'Two display ads',
      hint: 'They come within a few seconds. Tap one, its info chip, or the Nimbo offer.',
      channel: 'orla',
      steps: [['display-ad', { channel: 'orla', seconds: 30, count: 2 }]],
    },
    {
      title: 'An ad beside a signed-in page',
      hint: 'Tap the info chip on the ad. The page that opens is signed in; the ad beside it still reads no cookies. The console says so too.',
      channel: 'orla',
      steps: [['display-ad', { channel: 'orla', seconds: 300, creative: 'curious' }]],
    },
    {
      title: 'Forced and fake ads',
      hint: 'Tap the watermark, then Ads. The first forced ad gets no fill; the next is a test ad. /service lists the requests.',
      channel: 'orla',
      steps: [['display-ad-fault', { fault: 'no-fill' }]],
    },
  ],
};
