/*
 * Checks that the viewer counts which `startLife` publishes for a co-stream's organiser include
 * the total of all its channels.
 */
import { expect, it } from 'vitest';
import { createContext } from '../../context';
import { createWorld, requireChannel } from '../../world';
import { startLife } from './life';

it('a co-stream’s organiser is also told how many watch all its channels', () => {
  const world = createWorld();
  const sent: { viewers: number; costream_viewers: number }[] = [];
  // Replaces `publish` with a collector, and has to come before the first `setViewers` for that
  // change to be heard.
  startLife({ ...createContext(world, []), publish: (_topic, payload) => void sent.push(payload as never) });
  const organizer = requireChannel(world, 'kestrel');
  world.setViewers(organizer, 1);
  world.setViewers(organizer, 1001);
  const [before, after] = sent;
  // The organiser has 1 viewer here, so a larger total proves that other channels are counted.
  expect(before?.costream_viewers).toBeGreaterThan(1);
  expect(after).toMatchObject({ viewers: 1001, costream_viewers: Number(before?.costream_viewers) + 1000 });
});
