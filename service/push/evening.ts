import { mergeUnique } from '../merge';
import type { ControlInput, Scene, ServiceContext } from '../part';
import type { WorldUser } from '../world';

const PAUSE_SECONDS = { least: 25, most: 90 };
/** While a channel has this many scenes running, none begins there by itself. */
const BUSY_SCENE_COUNT = 2;
/** The most steps that are played at once to end a running scene: one that waits for the clock wouldn't end. */
const MAX_HURRIED_STEPS = 2000;

/** Counts through all worlds: the app remembers the ids of what its viewer has dismissed. */
let lastId = 0;
const newId = (kind: string) => `${kind}-${++lastId}`;

type Timers = Set<ReturnType<typeof setTimeout>>;

/** Lets things happen in every live channel, each at its own time. */
export function createEvening(service: ServiceContext) {
  const { world, domains } = service;
  const scenes = mergeUnique<Scene>(
    'scene',
    domains.map((domain) => domain.scenes),
  );
  const programme = [...scenes].flatMap(([name, { weight }]) => Array<string>(weight).fill(name));
  const plans: Timers = new Set();
  const steps: Timers = new Set();
  /** Running scenes by channel id, then by name. Each has a callback that plays its next step now. */
  const running = new Map<string, Map<string, () => void>>();
  let pace = 1;

  /** Calls `run` after a time. Returns a function that cancels the call. */
  function after(seconds: number, timers: Timers, run: () => void): () => void {
    const timer = setTimeout(() => {
      timers.delete(timer);
      run();
    }, seconds * 1000);
    timer.unref();
    timers.add(timer);
    return () => {
      clearTimeout(timer);
      timers.delete(timer);
    };
  }

  function cancel(timers: Timers): void {
    for (const timer of timers) clearTimeout(timer);
    timers.clear();
  }

  /** Plays what is left of a scene now. */
  function hurry(own: Map<string, () => void>, name: string): void {
    for (let count = 0; count < MAX_HURRIED_STEPS && own.has(name); count++) own.get(name)?.();
  }

  /**
   * Starts a scene, unless the channel is still running it, and returns whether it began. With `options` somebody asks
   * for the scene, and a running one is first played to its end; without them it is spontaneous.
   */
  function perform(name: string, channel: WorldUser, options?: ControlInput): boolean {
    const found = scenes.get(name);
    if (!found) throw new Error(`There is no "${name}". There are: ${[...scenes.keys()].join(', ')}`);
    const own = running.get(channel.id) ?? new Map<string, () => void>();
    running.set(channel.id, own);
    if (options) hurry(own, name);
    if (own.has(name)) return false;
    const scene = found.play({ ...service, channel, newId, options: options ?? {}, isSpontaneous: !options });
    let cancelNext = () => {};
    const step = () => {
      cancelNext();
      const { done, value } = scene.next();
      if (done) own.delete(name);
      else cancelNext = after(value, steps, step);
    };
    own.set(name, step);
    step();
    return true;
  }

  function goOn(channel: WorldUser): void {
    const { least, most } = PAUSE_SECONDS;
    after((least + world.random() * (most - least)) / pace, plans, () => {
      const next = programme[Math.floor(world.random() * programme.length)];
      const isBusy = (running.get(channel.id)?.size ?? 0) >= BUSY_SCENE_COUNT;
      if (channel.stream && next && !isBusy) perform(next, channel);
      goOn(channel);
    });
  }

  return {
    perform,
    /**
     * Lets scenes start by themselves, `speed` times as often as usual. Each still takes its usual time, since it tells
     * viewers when it will end.
     */
    start(speed = 1): void {
      cancel(plans);
      pace = speed;
      for (const channel of world.channels()) goOn(channel);
    },
    /** Starts no new scenes; running ones finish. */
    stop: () => cancel(plans),
    /** Plays all running scenes to their end now. */
    finish(): void {
      for (const own of running.values()) for (const name of own.keys()) hurry(own, name);
    },
    close(): void {
      cancel(plans);
      cancel(steps);
    },
  };
}
