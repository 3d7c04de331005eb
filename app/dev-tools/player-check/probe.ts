import { clock, endpoints } from '#app/platform';
import {
  mintPlaySessionId,
  type PlaybackState,
  type PlayerViewEvents,
  type PlayerViewHandlers,
  type PlayerViewSource,
} from '#app/player';

type EventName = keyof PlayerViewEvents;

const EVENTS = [
  'onFirstFrame',
  'onPlaybackStateChanged',
  'onPlayerError',
  'onProgress',
  'onQualitiesAvailable',
  'onSeekCompleted',
  'onSourceGroupChanged',
  'onTextCue',
  'onVideoSizeChanged',
] as const satisfies readonly EventName[];

const ANSWER_SECONDS = 10;

export const EMPTY_SOURCE: PlayerViewSource = {
  playbackKey: 'check',
  playSessionId: '',
  autoplay: true,
  muted: true,
  resizeMode: 'contain',
};

export const wait = (seconds: number) =>
  new Promise<void>((resolve) => void clock().setTimeout(resolve, seconds * 1000));

/** Uses a control of the stand-in service. */
export async function control(name: string, input: object = {}): Promise<void> {
  const request = { method: 'POST', body: JSON.stringify(input) };
  const { ok } = await fetch(`${endpoints().site}/control/${name}`, request);
  if (!ok) throw new Error(`The service has no control "${name}". The check needs the stand-in service.`);
}

/** Drives a player view as the app does, and notes what it reports. `show` renders the view with these props. */
export function createProbe(show: (source: PlayerViewSource) => void) {
  let heard: { name: EventName; event: unknown }[] = [];
  let loads = 0;
  let source = EMPTY_SOURCE;

  function set(changes: Partial<PlayerViewSource>): void {
    source = { ...source, ...changes };
    show(source);
  }

  /** Loads the same address again, in the same play session. */
  function reload(changes: Partial<PlayerViewSource> = {}): void {
    heard = [];
    set({ ...changes, playbackKey: `check-${++loads}` });
  }

  /** The events of this name since the last load or `forget`. */
  const all = <Name extends EventName>(name: Name) =>
    heard.filter((each) => each.name === name).map((each) => each.event as PlayerViewEvents[Name]);

  /** Waits for such an event, unless it has come since the last load or `forget`. Returns whether it came. */
  async function hears<Name extends EventName>(
    name: Name,
    isWanted: (event: PlayerViewEvents[Name]) => boolean = () => true,
  ): Promise<boolean> {
    for (let seconds = 0; seconds < ANSWER_SECONDS; seconds += 0.1) {
      if (all(name).some(isWanted)) return true;
      await wait(0.1);
    }
    return false;
  }

  return {
    handlers: Object.fromEntries(
      EVENTS.map((name) => [name, (event: unknown) => void heard.push({ name, event })]),
    ) as PlayerViewHandlers,
    set,
    reload,
    load: (sourceUrl: string, changes: Partial<PlayerViewSource> = {}) =>
      reload({ playSessionId: mintPlaySessionId(), autoplay: true, ...changes, sourceUrl }),
    all,
    hears,
    reaches: (wanted: PlaybackState) => hears('onPlaybackStateChanged', ({ state }) => state === wanted),
    forget(): void {
      heard = [];
    },
    /** The last event of each name, for people. */
    heard: () =>
      Object.entries(Object.fromEntries(heard.map(({ name, event }) => [name, event])))
        .map(([name, event]) => `${name} ${JSON.stringify(event) ?? ''}`.slice(0, 100))
        .join('\n'),
  };
}

export type Probe = ReturnType<typeof createProbe>;
