import type { CreateServicePart } from './part';
import type { World } from './world';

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

/** Lets time pass in a lively world, and streams begin and end on demand. */
export const createLifePart: CreateServicePart = ({ world }) => {
  const timer = world.isLively ? setInterval(() => liveOn(world), STEP_MS) : undefined;

  const channelOf = (login: unknown) => {
    const channel = world.userByLogin(String(login));
    if (!channel?.broadcastSettings) throw new Error(`No channel "${login}"`);
    return channel;
  };
  return {
    control: {
      'stream-up': ({ login }) => world.setLive(channelOf(login), true),
      'stream-down': ({ login }) => world.setLive(channelOf(login), false),
      viewers: ({ login, count }) => world.setViewers(channelOf(login), Number(count)),
    },
    samples: {
      'stream-up': { login: 'mabel' },
      'stream-down': { login: 'orla' },
      viewers: { login: 'orla', count: 99_999 },
    },
    close: () => clearInterval(timer),
  };
};
