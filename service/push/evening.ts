import type { WorldUser } from '../world';
import { type SceneName, type Stage, scenes } from './scenes';

/** What an evening is made of: small things come often, a raid hardly ever. */
const PROGRAMME: SceneName[] = [
  'goal',
  'goal',
  'goal',
  'gifts',
  'gifts',
  'poll',
  'prediction',
  'pin',
  'shoutout',
  'raid',
];

const PAUSE_SECONDS = { least: 25, most: 90 };

type Timers = Set<ReturnType<typeof setTimeout>>;

/** Lets things happen in every live channel, each at its own time. */
export function createEvening(stage: Omit<Stage, 'channel'>) {
  const { world } = stage;
  const plans: Timers = new Set();
  const steps: Timers = new Set();
  const running = new Map<string, Set<SceneName>>();
  let pace = 1;

  function after(seconds: number, timers: Timers, run: () => void): void {
    const timer = setTimeout(
      () => {
        timers.delete(timer);
        run();
      },
      (seconds * 1000) / pace,
    );
    timer.unref();
    timers.add(timer);
  }

  function cancel(timers: Timers): void {
    for (const timer of timers) clearTimeout(timer);
    timers.clear();
  }

  /** Answers whether it began: a channel has one poll at a time. */
  function perform(name: SceneName, channel: WorldUser): boolean {
    const own = running.get(channel.id) ?? new Set();
    running.set(channel.id, own);
    if (own.has(name)) return false;
    own.add(name);
    const scene = scenes[name]({ ...stage, channel });
    const step = () => {
      const { done, value } = scene.next();
      if (done) own.delete(name);
      else after(value, steps, step);
    };
    step();
    return true;
  }

  function goOn(channel: WorldUser): void {
    const { least, most } = PAUSE_SECONDS;
    after(least + world.random() * (most - least), plans, () => {
      const next = PROGRAMME[Math.floor(world.random() * PROGRAMME.length)];
      if (channel.stream && next) perform(next, channel);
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
    /** Nothing new begins; what runs comes to its end. */
    stop: () => cancel(plans),
    close(): void {
      cancel(plans);
      cancel(steps);
    },
  };
}
