import { endpoints } from '#app/platform';
import type { PlayerQualities, PlayerViewCommands, SourceGroupEvent } from '#app/player';
import { resolveLiveUrl, resolveVodUrl } from '#app/player/address';
import { control, type Probe, wait } from './probe';

interface Expectation {
  /** What the player does, read after "The player". */
  does: string;
  /** What else goes wrong in the app. */
  otherwise: string;
  check(player: Probe, view: PlayerViewCommands): Promise<boolean>;
}

/** Channels and videos of the stand-in service. */
const CHANNEL = 'orla';
const DUAL_FORMAT_CHANNEL = 'tamsin';
const VIDEO = '90001';

const live = (login = CHANNEL) => resolveLiveUrl(login, { multiformat: true });

async function runningArchive(): Promise<string> {
  const query = `{ user(login: "${CHANNEL}") { stream { archiveVideo { id } } } }`;
  const response = await fetch(endpoints().graphql, { method: 'POST', body: JSON.stringify({ query }) });
  return resolveVodUrl((await response.json()).data.user.stream.archiveVideo.id);
}

const isUpright = ({ widthPx, heightPx }: { widthPx: number; heightPx: number }) => widthPx < heightPx;
const hasBoth = ({ availableGroups }: SourceGroupEvent) => availableGroups.length === 2;
const isPinned = ({ auto, current }: PlayerQualities) => !auto && current === '360p';
const isNear = (position: number, target: number) => Math.abs(position - target) < 10;

/** What `native-view.ts` asks of a player. Each line goes on where the one before has left the player. */
export const EXPECTATIONS: readonly Expectation[] = [
  {
    does: 'takes a quality before its first load',
    otherwise: 'a stream that comes back after a break plays in automatic quality',
    async check(player, view) {
      view.setQuality('360p');
      player.load(await live());
      const isTaken = await player.hears('onQualitiesAvailable', isPinned);
      view.setAutoQuality();
      return isTaken;
    },
  },
  {
    does: 'loads when `playbackKey` changes, and says "loading", then "playing"',
    otherwise: 'the theatre stays black, or shows no spinner',
    check: async (player) => {
      player.load(await live());
      return (await player.reaches('loading')) && player.reaches('playing');
    },
  },
  {
    does: 'tells its first frame',
    otherwise: 'the picture stays covered',
    check: (player) => player.hears('onFirstFrame'),
  },
  {
    does: 'tells the size of the video, and never 0 × 0',
    otherwise: 'the theatre has the layout for another shape',
    check: async (player) =>
      (await player.hears('onVideoSizeChanged')) &&
      player.all('onVideoSizeChanged').every(({ widthPx, heightPx }) => widthPx > 0 && heightPx > 0),
  },
  {
    does: 'reports the progress of a live stream every second, with the duration 0',
    otherwise: 'a live stream passes for a past broadcast',
    async check(player) {
      player.forget();
      await wait(4);
      const reports = player.all('onProgress');
      return reports.length >= 3 && reports.every(({ duration }) => duration === 0);
    },
  },
  {
    does: 'unmutes without another load',
    otherwise: 'the stream stops at each tap on the speaker',
    async check(player) {
      player.forget();
      player.set({ muted: false });
      await wait(2);
      player.set({ muted: true });
      return player.all('onPlaybackStateChanged').length === 0 && player.all('onProgress').length > 0;
    },
  },
  {
    does: 'obeys `pause` and `play`, and stays paused when it loads the same play session again',
    otherwise: 'a paused stream starts by itself after a lost connection',
    async check(player, view) {
      view.pause();
      if (!(await player.reaches('paused'))) return false;
      player.reload();
      await player.hears('onFirstFrame');
      if (player.all('onPlaybackStateChanged').some(({ state }) => state === 'playing')) return false;
      view.play();
      return player.reaches('playing');
    },
  },
  {
    does: 'offers the stream’s qualities, confirms the chosen one at once, and keeps to it in the next load',
    otherwise: 'the list jumps back, or the viewer chooses anew after each lost connection',
    async check(player, view) {
      if (!(await player.hears('onQualitiesAvailable', ({ names }) => names.includes('360p')))) return false;
      view.setQuality('360p');
      const isConfirmed = await player.hears('onQualitiesAvailable', isPinned);
      player.reload();
      const isKept = await player.hears('onVideoSizeChanged', ({ heightPx }) => heightPx === 360);
      view.setAutoQuality();
      return isConfirmed && isKept;
    },
  },
  {
    does: 'starts a past broadcast at its beginning, and tells its length',
    otherwise: 'the bar has no end, and resuming fails',
    async check(player) {
      player.load(await resolveVodUrl(VIDEO));
      return player.hears('onProgress', ({ position, duration }) => position < 10 && duration > 60);
    },
  },
  {
    does: 'seeks, and reports the arrival and the new position, also while it is paused',
    otherwise: 'the bar jumps back',
    async check(player, view) {
      await player.reaches('playing');
      view.pause();
      await player.reaches('paused');
      player.forget();
      view.seek(600);
      return (
        (await player.hears('onSeekCompleted', ({ position }) => isNear(position, 600))) &&
        player.hears('onProgress', ({ position }) => isNear(position, 600))
      );
    },
  },
  {
    does: 'takes a speed while it is paused, stays paused, and plays on at that speed',
    otherwise: 'a paused stream starts when the viewer rewinds, or each pause brings back the normal speed',
    async check(player, view) {
      player.forget();
      view.setPlaybackRate(2);
      await wait(2);
      if (player.all('onPlaybackStateChanged').some(({ state }) => state === 'playing')) return false;
      view.play();
      // At normal speed, it wouldn't get there in time.
      const isFast = await player.hears('onProgress', ({ position }) => position > 615);
      view.setPlaybackRate(1);
      return isFast;
    },
  },
  {
    does: 'reports nothing of the load before once it has said "loading"',
    otherwise: 'a live stream gets the position of a past broadcast',
    async check(player) {
      player.load(await live());
      await player.reaches('loading');
      player.forget();
      await player.reaches('playing');
      await wait(2);
      return player.all('onProgress').every(({ duration }) => duration === 0);
    },
  },
  {
    does: 'treats the archive of a running broadcast as a past one: it tells the length so far, and goes on where it was paused',
    otherwise: 'the bar moves when the viewer rewinds, and the video doesn’t',
    async check(player, view) {
      player.load(await runningArchive());
      if (!(await player.hears('onProgress', ({ duration }) => duration > 600))) return false;
      view.seek(300);
      await player.hears('onSeekCompleted');
      view.pause();
      await player.reaches('paused');
      player.forget();
      view.play();
      return player.hears('onProgress', ({ position }) => isNear(position, 300));
    },
  },
  {
    does: 'says "ended" at the end, and plays again after `seek` and `play`',
    otherwise: 'clips don’t loop',
    async check(player, view) {
      player.load(await resolveVodUrl(VIDEO));
      await player.hears('onProgress', ({ duration }) => duration > 0);
      view.seek((player.all('onProgress').at(-1)?.duration ?? 0) - 3);
      if (!(await player.reaches('ended'))) return false;
      player.forget();
      view.seek(0);
      view.play();
      return (await player.reaches('playing')) && player.hears('onProgress', ({ position }) => position < 10);
    },
  },
  {
    does: 'tells a refused token by `isAuth`',
    otherwise: 'the app doesn’t get a new one',
    async check(player) {
      player.load((await live()).replace(/\bsig=\w+/, 'sig=wrong'));
      return player.hears('onPlayerError', ({ isAuth }) => isAuth);
    },
  },
  {
    does: 'tells a missing stream by the code 404, and not by `isNetwork`',
    otherwise: 'a channel that is offline passes for a lost connection',
    async check(player) {
      await control('media-fail', { of: 'playlist', status: 404, times: 1 });
      player.load(await live());
      return player.hears('onPlayerError', ({ code, isNetwork }) => code === 404 && !isNetwork);
    },
  },
  {
    does: 'tells a lost connection by `isNetwork`, and plays again after a new `playbackKey` and `play`',
    otherwise: 'a stream stands still after a tunnel',
    async check(player, view) {
      await control('media-fail', { status: 0, times: 1000 });
      player.load(await live(), { networkRecoveryMode: 'none' });
      const isTold = await player.hears('onPlayerError', ({ isNetwork }) => isNetwork);
      await control('media-clear');
      player.reload();
      if (await player.reaches('loading')) view.play();
      return (await player.reaches('playing')) && isTold;
    },
  },
  {
    does: 'tells which renditions a stream has, and changes to the other one, also in the next load',
    otherwise: 'the video doesn’t follow the phone’s rotation',
    async check(player, view) {
      player.load(await live(DUAL_FORMAT_CHANNEL));
      if (!(await player.hears('onSourceGroupChanged', hasBoth))) return false;
      for (const change of [() => view.setSourceGroup('portrait'), () => player.reload()]) {
        player.forget();
        change();
        const isChanged = await player.hears('onSourceGroupChanged', ({ group }) => group === 'portrait');
        if (!isChanged || !(await player.hears('onVideoSizeChanged', isUpright))) return false;
      }
      return true;
    },
  },
  {
    does: 'sends an ad’s cue at once when it loads a stream in a break',
    otherwise: 'the ad plays without its controls, and isn’t counted',
    async check(player) {
      await control('ad-break', { login: CHANNEL, seconds: 16, ads: 1 });
      // Players begin some seconds behind the live edge.
      await wait(8);
      player.load(await live());
      return player.hears('onTextCue', ({ text }) => text.includes('"vexora-stitched-ad"'));
    },
  },
  {
    does: 'goes on at the live edge after a long pause, and sends the end of a break that it has missed',
    otherwise: 'the ad’s controls stay over the stream',
    async check(player, view) {
      view.pause();
      await wait(18);
      await control('end-ads', { login: CHANNEL });
      view.play();
      // The rest of the break would take longer than the player has for its answer.
      return player.hears('onTextCue', ({ text }) => text.includes('vexora-stream-source'));
    },
  },
];
