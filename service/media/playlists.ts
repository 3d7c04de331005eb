/*
 * Builds HLS playlists as text from what the caller passes in, and keeps no state between calls. A
 * player starts at the master playlist, whose addresses lead to one media playlist per rendition;
 * the live and archive playlists then point at looped media under `/media/loops`. Both write their
 * ad cues through one helper, which counts from the same start time as the playlist's program
 * date, so that a player can match a cue to a fragment.
 */
import { type AdBreak, type Broadcast, fragmentCount, sceneAt } from './broadcast';
import { captionTags } from './captions';
import {
  FRAGMENT_SECONDS,
  LOOP_SECONDS,
  loopName,
  RENDITIONS,
  type Scene,
  type SourceGroup,
} from './catalogue';
import { displayAdCues } from './display-ads';
import { loopOf } from './loops';

/** How many fragments a live playlist lists. */
const WINDOW = 8;
const CODECS = 'avc1.4d401f,mp4a.40.2';

/** The renditions of one source group; the names of all groups lie beside them, for a player that asks for another. */
export function masterPlaylist(
  scene: Scene,
  groups: readonly SourceGroup[],
  group: SourceGroup,
  mediaPath: string,
  login: string,
  mediaQuery = '',
): string {
  return [
    '#EXTM3U',
    '#EXT-X-INDEPENDENT-SEGMENTS',
    `#EXT-X-SESSION-DATA:DATA-ID="vexora.source-groups",VALUE="${groups.join(',')}"`,
    `#EXT-X-SESSION-DATA:DATA-ID="vexora.source-group",VALUE="${group}"`,
    ...captionTags(login),
    ...RENDITIONS[group].flatMap(({ name, width, height }) => {
      const { bandwidth } = loopOf(loopName(scene, group, name));
      const size = `RESOLUTION=${width}x${height},FRAME-RATE=30`;
      return [
        `#EXT-X-STREAM-INF:BANDWIDTH=${bandwidth},${size},CODECS="${CODECS}",NAME="${name}"`,
        `${mediaPath}/${group}-${name}.m3u8${mediaQuery}`,
      ];
    }),
    '',
  ].join('\n');
}

type Attributes = Record<string, string | number>;

function adCues(broadcast: Pick<Broadcast, 'id' | 'startedAt' | 'adBreaks'>): string[] {
  const lines: string[] = [];
  const add = (id: string, cueClass: string, second: number, attributes: Attributes) => {
    const date = new Date(broadcast.startedAt + second * 1000).toISOString();
    // HLS attribute lists tell the types apart by their quotes: numbers stay bare, strings are
    // quoted.
    const rest = Object.entries(attributes).map(([name, value]) =>
      typeof value === 'number' ? `${name}=${value}` : `${name}="${value}"`,
    );
    lines.push(
      `#EXT-X-DATERANGE:${[`ID="${id}"`, `CLASS="${cueClass}"`, `START-DATE="${date}"`, ...rest].join()}`,
    );
  };
  for (const { from, seconds, playedSeconds, ads, hasEndCue, attributesOf } of broadcast.adBreaks) {
    // Built from the break's start, so each reload of the playlist repeats the same ids and a
    // player can recognise cues it already has.
    const pod = `ad-${broadcast.id}-${from}`;
    for (let position = 1; position <= ads; position++) {
      // Ads share the break equally: 8 seconds from second 20 with two ads give 4 seconds each,
      // starting at 20 and 24.
      const duration = seconds / ads;
      const start = from + (position - 1) * duration;
      const attributes = Object.entries({
        'AD-SESSION-ID': pod,
        'POD-POSITION': position,
        'POD-LENGTH': ads,
        'POD-FILLED-DURATION': seconds,
        'PLACEMENT-ID': `placement-${from}-${position}`,
        ...attributesOf(pod, position),
      }).map(([name, value]) => [`X-TV-VEXORA-AD-${name}`, value]);
      add(`${pod}-${position}`, 'vexora-stitched-ad', start, {
        DURATION: duration,
        ...Object.fromEntries(attributes),
      });
      for (let quartile = 0; quartile <= 4; quartile++) {
        // The end of an ad belongs to it, not to what follows.
        const second = start + Math.min((quartile / 4) * duration, duration - 0.1);
        // A break cut short announces no quartile that wasn't reached. If 5 of 8 seconds from
        // second 20 were played, the first of two ads gets all five cues, the last at 23.9, and
        // the second only the one at 24, since its next would fall on 25.
        if (second >= from + playedSeconds) break;
        add(`${pod}-${position}-q${quartile}`, 'vexora-ad-quartile', second, {
          'X-TV-VEXORA-AD-QUARTILE': quartile,
        });
      }
    }
    if (!hasEndCue) continue;
    add(`${pod}-end`, 'vexora-stream-source', from + playedSeconds, { 'X-TV-VEXORA-STREAM-SOURCE': 'live' });
  }
  return lines;
}

export function livePlaylist(
  broadcast: Broadcast,
  group: SourceGroup,
  rendition: string,
  now: number,
): string {
  const end = fragmentCount(broadcast, now);
  // With 20 fragments the window is 12 to 19; with 3 it starts at 0. The number is also the media
  // sequence, so it counts from the start of the broadcast.
  const first = Math.max(0, end - WINDOW);
  const pathOf = (scene: Scene) => `/media/loops/${loopName(scene, group, rendition)}`;
  const lines = [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${FRAGMENT_SECONDS}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    // One header serves all scenes: they are encoded alike.
    `#EXT-X-MAP:URI="${pathOf(sceneAt(broadcast, 0))}/init.mp4"`,
    `#EXT-X-PROGRAM-DATE-TIME:${new Date(broadcast.startedAt + first * FRAGMENT_SECONDS * 1000).toISOString()}`,
    ...adCues(broadcast),
    ...displayAdCues(broadcast, first * FRAGMENT_SECONDS),
  ];
  // The scene is chosen for each fragment by its first second, so a break changes the path while
  // the index runs on.
  for (let index = first; index < end; index++) {
    const scene = sceneAt(broadcast, index * FRAGMENT_SECONDS);
    lines.push(`#EXTINF:${FRAGMENT_SECONDS},`, `${pathOf(scene)}/${index}.mp4`);
  }
  if (broadcast.endedAt) lines.push('#EXT-X-ENDLIST');
  return `${lines.join('\n')}\n`;
}

/** A recording's playlist. While its stream is live it stays open, and grows by whole loops. */
export function archivePlaylist(
  loop: string,
  seconds: number,
  isGrowing: boolean,
  adBreaks: AdBreak[] = [],
): string {
  // A growing recording lists completed loops, a finished one the nearest number: 2.6 loops give 2
  // and 3. Even less than one loop gives one turn, as the playlist would otherwise have no media.
  const turns = Math.max(1, (isGrowing ? Math.floor : Math.round)(seconds / LOOP_SECONDS));
  const lines = [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-PLAYLIST-TYPE:${isGrowing ? 'EVENT' : 'VOD'}`,
    `#EXT-X-TARGETDURATION:${LOOP_SECONDS}`,
    `#EXT-X-MAP:URI="/media/loops/${loop}/init.mp4"`,
    // Cues need a date, whichever it is.
    `#EXT-X-PROGRAM-DATE-TIME:${new Date(0).toISOString()}`,
    ...adCues({ id: loop, startedAt: 0, adBreaks }),
  ];
  for (let turn = 0; turn < turns; turn++) {
    lines.push(`#EXTINF:${LOOP_SECONDS},`, `/media/loops/${loop}/turn-${turn}.mp4`);
  }
  // Without the end tag a player keeps reloading, which is how it finds the turns added later.
  if (!isGrowing) lines.push('#EXT-X-ENDLIST');
  return `${lines.join('\n')}\n`;
}
