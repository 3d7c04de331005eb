import { expect, it } from 'vitest';
import { createContext } from '../../context';
import { createWorld, requireChannel } from '../../world';
import { raids } from '.';

const GO = 'raid_go_v2';

// The numbers are how many minutes each viewer has watched.
it.each([
  { isSpontaneous: true, atStart: [], atEnd: [], last: undefined },
  { isSpontaneous: true, atStart: [60, 3], atEnd: [60, 3], last: undefined },
  { isSpontaneous: true, atStart: [60], atEnd: [60, 0], last: 'raid_cancel_v2' },
  { isSpontaneous: true, atStart: [60], atEnd: [60], last: GO },
  { isSpontaneous: false, atStart: [0], atEnd: [0], last: GO },
])('only a requested raid takes a new viewer along: %j', ({ isSpontaneous, atStart, atEnd, last }) => {
  const world = createWorld();
  const sent: string[] = [];
  const scene = raids.scenes?.raid?.play({
    ...createContext(world, []),
    channel: requireChannel(world, 'orla'),
    options: {},
    isSpontaneous,
    newId: (kind) => kind,
    publish: (_topic, payload) => sent.push((payload as { type: string }).type),
    listenersSince: () =>
      (sent.length > 0 ? atEnd : atStart).map((minutes) => world.now() - minutes * 60_000),
  });
  Array.from(scene ?? []);
  expect(sent.at(-1)).toBe(last);
});
