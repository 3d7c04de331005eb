import { videoPlayback } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import type { World } from '../../world';

const STEP_MS = 5_000;
/** So many channels, from the first, never go off by themselves: people and browser tests watch them. */
const STEADY = 12;

/** Lets a few seconds pass: viewers come and go, now and then a stream ends and another begins. */
export function liveOn(world: World): void {
  const channels = world.channels();
  for (const channel of channels) {
    if (!channel.stream || world.random() < 0.6) continue;
    const { viewersCount } = channel.stream;
    const change = Math.round((world.random() - 0.48) * Math.max(3, viewersCount * 0.03));
    world.setViewers(channel, Math.max(1, viewersCount + change));
  }
  if (world.random() < 0.96) return;
  const chosen = channels[STEADY + Math.floor(world.random() * (channels.length - STEADY))];
  if (chosen) world.setLive(chosen, chosen.stream === null);
}

/** Publishes each change of a stream, and lets time pass in a lively world. */
export function startLife({ world, publish }: ServiceContext) {
  world.onStreamChange((channel, change) => {
    const viewers = channel.stream?.viewersCount ?? 0;
    publish(
      videoPlayback(channel.id),
      change === 'viewers' ? { type: 'viewcount', viewers } : { type: `stream-${change}` },
    );
  });
  const timer = world.isLively ? setInterval(() => liveOn(world), STEP_MS) : undefined;
  return { close: () => clearInterval(timer) };
}
