/*
 * Turns the input of a control into a pod of ads and puts it in one of three places: a past
 * broadcast, the pre-roll of a live one, or the breaks of a live one. Numbers and switches are
 * converted first, since they may arrive as text. The attributes of an ad wait in a callback,
 * because they need the pod's name and the ad's position.
 */
import { type AdBreak, archivedAdsOf, broadcastsOf, nextFragmentSecond } from '../../media/broadcast';
import type { ControlInput, ServiceContext } from '../../part';
import { requireChannel } from '../../world';
import { ADVERTISERS } from '../ad-transparency';

const MIN_SKIP_SECONDS = 5;

/** The cue of each beacon list, and the name under which /service shows its beacon. */
const BEACONS = {
  'START-URLS': 'start',
  'COMPLETE-URLS': 'complete',
  'PAUSE-URLS': 'pause',
  'RESUME-URLS': 'resume',
  'CREATIVE-VIEW-URLS': 'creative-view',
  'COMPANION-CREATIVE-VIEW-URLS': 'companion-view',
  'CLICK-TRACKING-URLS': 'click',
};

/**
 * `recordAdEvent` accepts a report by this prefix, so the tokens made below have to start with it.
 */
export const RAD_TOKEN_PREFIX = 'rad-';

/**
 * Takes true and "true" alike. Anything else, such as "1" or a missing value, is off.
 */
const isOn = (value: unknown) => String(value) === 'true';

/** Puts a pod of ads into a live stream or a past broadcast. The input is that of the control `ad-break`. */
export function startAdBreak({ world, origin }: ServiceContext, input: ControlInput): void {
  const [seconds, ads] = [Number(input.seconds ?? 30), Number(input.ads ?? 1)];
  // Written as a negated whole so that NaN is refused too: it fails `seconds > 0`. Two ads in one
  // second are refused as well.
  if (!(seconds > 0 && Number.isInteger(ads) && ads > 0 && ads <= seconds)) {
    throw new Error('Give at least one ad, and at least a second for each');
  }
  const isAudio = isOn(input.audio);
  const isSkippable = isOn(input.skippable);

  function attributesOf(pod: string, position: number) {
    // Positions start at 1 and wrap around: if there were three advertisers, the fourth ad would
    // show the first one again.
    const advertiser = ADVERTISERS[(position - 1) % ADVERTISERS.length] ?? ADVERTISERS[0];
    const beacons = Object.entries(BEACONS).map(([name, what]) => [
      name,
      `${origin()}/ads/seen?what=${what}&pod=${pod}&position=${position}`,
    ]);
    return {
      'ROLL-TYPE': String(input.rollType ?? (isOn(input.onJoin) ? 'PREROLL' : 'MIDROLL')),
      'AD-FORMAT': isAudio ? 'standard_audio_ad' : 'standard_video_ad',
      'LINE-ITEM-ID': String(7000 + position),
      'ADVERTISER-ID': advertiser.id,
      'VAST-AD-ID': `creative-${position}`,
      'RADS-TOKEN': `${RAD_TOKEN_PREFIX}${pod}-${position}`,
      LOUDNESS: '-24',
      'CLICK-THROUGH-URL': `${origin()}${isOn(input.nimbo) ? '/nimbo' : `/advertiser?id=${advertiser.id}`}`,
      'CLICK-BEACON-ID': `click-${position}`,
      'DSA-ADVERTISER-ID': advertiser.id,
      'DSA-CAMPAIGN-ID': `${advertiser.id}-autumn`,
      'DSA-CONTEXT': 'true',
      'DSA-LOCATION': String(position % 2 === 1),
      'DSA-PAST-ACTIVITY': position % 2 === 0 ? 'ORVANE_ONLY' : '',
      'DSA-VERSION': 1,
      ...(isSkippable && { 'MIN-SKIP-DURATION': MIN_SKIP_SECONDS }),
      ...Object.fromEntries(beacons),
    };
  }

  // `from` is left out because it depends on where the pod goes. A skippable pod of 30 seconds
  // with 2 ads plays 30 - 12 / 2 = 24 seconds, which ends the second ad 9 seconds into its 15.
  const adBreak: Omit<AdBreak, 'from'> = {
    seconds,
    ads,
    // The last ad of a skippable pod stops between its midpoint and its third quartile.
    playedSeconds: isSkippable ? seconds - (0.4 * seconds) / ads : seconds,
    isAudio,
    hasEndCue: !isOn(input.noEnd),
    attributesOf,
  };
  // Comes before the channel is looked up, so a past broadcast needs no login. `set` replaces the
  // video's earlier pod, so repeating the control leaves one.
  if (input.video) {
    archivedAdsOf(world).set(String(input.video), [{ ...adBreak, from: Number(input.from ?? 0) }]);
    return;
  }
  const channel = requireChannel(world, input.login);
  const broadcast = broadcastsOf(world).of(channel);
  if (!broadcast) throw new Error(`"${channel.login}" isn't live`);
  // A new pre-roll replaces the one that waits, while breaks add up. A break starts with the next
  // fragment.
  if (isOn(input.onJoin)) broadcast.preroll = adBreak;
  else broadcast.adBreaks.push({ ...adBreak, from: nextFragmentSecond(broadcast, world.now()) });
}
