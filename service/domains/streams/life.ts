import { videoPlayback } from '#app/pubsub/topics';
import type { Domain, ServiceContext } from '../../part';
import type { World } from '../../world';
import { costreamOf } from '../costreams';

const STEP_MS = 5_000;

/** Logins of the channels that the things to try open. */
const triedChannels = (domains: readonly Domain[]): ReadonlySet<string | null> =>
  new Set(
    domains.flatMap(({ thingsToTry = [] }) =>
      thingsToTry.map(
        ({ channel, path }) => channel ?? new URLSearchParams(path?.split('?')[1]).get('channel'),
      ),
    ),
  );

/**
 * Lets a few seconds pass: viewers come and go, now and then a stream ends and another begins. The channels in `steady`
 * neither start nor end a stream by themselves.
 */
export function passTime(world: World, steady: ReadonlySet<string | null>): void {
  const channels = world.channels();
  for (const channel of channels) {
    if (!channel.stream || world.random() < 0.6) continue;
    const { viewersCount } = channel.stream;
    const change = Math.round((world.random() - 0.48) * Math.max(3, viewersCount * 0.03));
    world.setViewers(channel, Math.max(1, viewersCount + change));
  }
  if (world.random() < 0.96) return;
  const chosen = channels[Math.floor(world.random() * channels.length)];
  if (chosen && !steady.has(chosen.login)) world.setLive(chosen, chosen.stream === null);
}

/** Publishes each change of a stream, and lets time pass in a lively world. */
export function startLife({ world, publish, domains }: ServiceContext) {
  world.onStreamChange((channel, change) => {
    const { stream } = channel;
    const viewcount = {
      type: 'viewcount',
      viewers: stream?.viewersCount ?? 0,
      costream_viewers: stream && costreamOf(world, stream)?.totalViewersCount,
    };
    publish(videoPlayback(channel.id), change === 'viewers' ? viewcount : { type: `stream-${change}` });
  });
  const steady = triedChannels(domains);
  const timer = world.isLively ? setInterval(() => passTime(world, steady), STEP_MS) : undefined;
  return { close: () => clearInterval(timer) };
}
