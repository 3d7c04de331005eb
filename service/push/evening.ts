import { mergeUnique } from '../merge';
import type { ControlInput, Scene, ServiceContext } from '../part';
import type { WorldUser } from '../world';

const PAUSE_SECONDS = { least: 25, most: 90 };
/** While a channel has this many scenes running, none begins there by itself. */
const BUSY_SCENE_COUNT = 2;
/** So many steps of a running scene are played at once to make room for one that somebody asks for. */
const HURRIED_STEPS = 200;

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
  /** By channel and scene: plays the scene's next step now. */
  const running = new Map<string, Map<string, () => void>>();
  let pace = 1;
  let lastId = 0;
  const newId = (kind: string) => `${kind}-${++lastId}`;

  /** Returns a function that drops the call. */
  function after(seconds: number, timers: Timers, run: () => void): () => void {
    const timer = setTimeout(
      () => {
        timers.delete(timer);
        run();
      },
      (seconds * 1000) / pace,
    );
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

  /**
   * Starts a scene, and returns whether it began: a channel has one poll at a time. Without `options` it is spontaneous;
   * with them, it hurries a running one to its end.
   */
  function perform(name: string, channel: WorldUser, options?: ControlInput): boolean {
    const found = scenes.get(name);
    if (!found) throw new Error(`There is no "${name}". There are: ${[...scenes.keys()].join(', ')}`);
    const own = running.get(channel.id) ?? new Map<string, () => void>();
    running.set(channel.id, own);
    for (let left = options ? HURRIED_STEPS : 0; left > 0 && own.has(name); left--) own.get(name)?.();
    if (own.has(name)) return false;
    const scene = found.play({ ...service, channel, newId, options: options ?? {}, isSpontaneous: !options });
    let dropNext = () => {};
    const step = () => {
      dropNext();
      const { done, value } = scene.next();
      if (done) own.delete(name);
      else dropNext = after(value, steps, step);
    };
    own.set(name, step);
    step();
    return true;
  }

  function goOn(channel: WorldUser): void {
    const { least, most } = PAUSE_SECONDS;
    after(least + world.random() * (most - least), plans, () => {
      const next = programme[Math.floor(world.random() * programme.length)];
      const isBusy = (running.get(channel.id)?.size ?? 0) >= BUSY_SCENE_COUNT;
      if (channel.stream && next && !isBusy) perform(next, channel);
      goOn(channel);
    });
  }

  return {
    perform,
    /** A pace of 10 makes a minute last six seconds. */
    start(speed = 1): void {
      cancel(plans);
      pace = speed;
      for (const channel of world.channels()) goOn(channel);
    },
    /** Starts no new scenes; running ones finish. */
    stop: () => cancel(plans),
    close(): void {
      cancel(plans);
      cancel(steps);
    },
  };
}
