// @vitest-environment node
import { expect, it } from 'vitest';
import { parseChatEvent, parseLine } from '#app/chat/wire';
import { createWorld } from '../../world';
import { createCrowd } from '.';

// Drives `talk` by hand with a fake clock instead of calling `start`, so no timer runs and no
// earlier history gets into the counts.
it('createCrowd fills every channel with lines that the app can read, the busier the fuller', () => {
  let now = 1_767_000_000_000;
  let lastId = 0;
  const world = createWorld({ now: () => now });
  const lines = new Map<string, string[]>(world.liveChannels().map(({ login }) => [login, []]));
  const crowd = createCrowd({
    world,
    newId: () => `m${++lastId}`,
    occupied: () => lines.keys(),
    say: (channel, line) => lines.get(channel)?.push(line),
    isSignedIn: (_channel, login) => login === 'ada',
  });
  // 1200 steps of 250 ms make five minutes of chat. Larger steps could lose messages, because
  // `talk` skips missed time beyond one tick.
  for (let step = 0; step < 1200; step++) {
    now += 250;
    crowd.talk();
  }
  for (const said of lines.values()) {
    const ids = new Set(said.map((line) => parseLine(line)?.tags.get('id')));
    for (const line of said) {
      const event = parseChatEvent(line);
      expect(event && 'user' in event && event.user).not.toBe('ada');
      // Anything that isn't a transcript line must be a moderation.
      if (!event) expect(line).toContain(' CLEARCHAT ');
      else if ('reply' in event && event.reply) expect(ids).toContain(event.reply.parentMsgId);
      // The sample viewer is called "me": the app would take that word for a mention.
      if (event && 'body' in event) expect(event.body).not.toMatch(/\*|\{\}|^$|\bme\b/i);
    }
  }
  // The Map keeps the order of `liveChannels`, and the bounds below rely on that order running
  // from the busiest channel to the quietest.
  const counts = [...lines.values()].map(({ length }) => length);
  expect(counts[0]).toBeGreaterThan(500);
  expect(counts.at(-1)).toBeGreaterThan(3);
  expect(counts.at(-1)).toBeLessThan(60);
});
