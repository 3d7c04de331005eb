/*
 * Describes ads as a domain: controls start and remove pods, a scene starts one by itself, and a
 * mutation records what the app reports. The `ad-break` control and the scene both go through
 * `startAdBreak`, which changes the world's broadcasts. The mutation leaves those alone and only
 * adds records.
 */
import { parseJson } from '#app/platform';
import { broadcastsOf, removeAds } from '../../media/broadcast';
import type { Domain } from '../../part';
import { addRecord } from '../../records';
import { requireChannel } from '../../world';
import { RAD_TOKEN_PREFIX, startAdBreak } from './actions';

/**
 * Serves as both the length of the scene's pod and the time the scene yields, so the two can't
 * drift apart.
 */
const LIVELY_BREAK_SECONDS = 16;

/** The ads that are stitched into live streams, and what the app reports of them. */
export const adBreaks: Domain = {
  title: 'Ad breaks',
  flags: { 'rn-theatre-ad-duration-backstop': true, ads_sprig_trigger: true },
  resolvers: {
    Mutation: {
      // Refusals come back as data with a code instead of being thrown, and a refused report isn't
      // recorded. The token is judged before the payload, so a report with both wrong answers
      // `INVALID_TOKEN`.
      recordAdEvent(_source, { input: { eventName, eventPayload, radToken } }, { world }) {
        const payload = parseJson(eventPayload);
        if (!radToken.startsWith(RAD_TOKEN_PREFIX)) return { error: { code: 'INVALID_TOKEN' } };
        if (payload === undefined) return { error: { code: 'INVALID_PAYLOAD' } };
        addRecord(world, 'ad', eventName, payload);
        return { error: null };
      },
    },
  },
  controls: {
    'ad-break': {
      about:
        'Puts a pod of ads into a stream, from its next fragment on. Switches: "audio"; "skippable" (ends early); ' +
        '"noEnd" (no end cue); "nimbo" (links to Nimbo); "onJoin" (a pre-roll, when the next viewer joins). ' +
        '"video" puts it into a past broadcast instead, at the second "from".',
      example: { login: 'orla', seconds: 30, ads: 2, rollType: 'MIDROLL' },
      // Swaps the arguments: a control gets its input first, `startAdBreak` the service.
      run: (input, service) => startAdBreak(service, input),
    },
    'end-ads': {
      about: 'Takes all ads out of a stream: breaks, display ads and a waiting pre-roll.',
      example: { login: 'orla' },
      // A channel that isn't live has nothing to remove, so this does nothing there, whereas
      // `ad-break` throws. That lets it be run again at any time.
      run({ login }, { world }) {
        const broadcast = broadcastsOf(world).of(requireChannel(world, login));
        if (broadcast) removeAds(broadcast);
      },
    },
  },
  scenes: {
    'ad-break': {
      weight: 1,
      // The stage is passed as the service context, so it has to offer `world` and `origin` as
      // well as its channel. That channel must be live, or `startAdBreak` throws before the first
      // yield.
      *play(stage) {
        startAdBreak(stage, { login: stage.channel.login, seconds: LIVELY_BREAK_SECONDS, ads: 2 });
        yield LIVELY_BREAK_SECONDS;
      },
    },
  },
  thingsToTry: [
    {
      title: 'An ad break',
      hint: 'Wait for the ad. Tap it, rotate the phone, and open "About this ad". /service lists its reports.',
      channel: 'orla',
      steps: [['ad-break', { login: 'orla', seconds: 40, ads: 2 }]],
    },
    {
      title: 'An ad in a past broadcast',
      hint: 'The ad begins after ten seconds. Tap the video, and pause it.',
      path: '/theatre?videoId=90201&vodTimestamp=590',
      before: [['ad-break', { video: '90201', from: 600, seconds: 30, ads: 2 }]],
    },
    {
      title: 'A pre-roll for Nimbo',
      hint: '"Learn more" opens the Nimbo tray.',
      path: '/?channel=juniper&hasPortraitRendition=true',
      before: [['ad-break', { login: 'juniper', seconds: 20, onJoin: true, nimbo: true }]],
    },
  ],
};
