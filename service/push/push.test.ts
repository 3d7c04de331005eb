// @vitest-environment node
import { BehaviorSubject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { endpoints, endpointsAt } from '#app/platform';
import { TolvarClient } from '#app/pubsub/client';
import { channelPoll, chatRoomsUser, type PushTopic } from '#app/pubsub/topics';
import { createContext } from '../context';
import { creatorGoals } from '../domains/creator-goals';
import { raids } from '../domains/raids';
import { shoutouts } from '../domains/shoutouts';
import { type Service, startService, VIEWER_TOKEN } from '../index';
import type { Scene } from '../part';
import { createWorld, type WorldUser } from '../world';
import { createEvening } from './evening';
import { createPushPart } from './index';

/** Waits for messages over real sockets, on a machine that may be busy. */
const until = (check: () => void) => vi.waitFor(check);

// Runs the whole service with real clients and real time, so these tests wait for results instead
// of moving a clock.
describe('the push service', () => {
  let service: Service;
  // Filled by connect and emptied after each test, so no client outlives the service it talks to.
  const clients: TolvarClient[] = [];
  beforeEach(async () => {
    service = await startService({ parts: [createPushPart] });
    endpoints.install(endpointsAt(service.origin));
  });
  afterEach(async () => {
    // Clients go first, because one that merely loses its connection may come back. The splice
    // empties the shared list while it hands over its items.
    for (const client of clients.splice(0)) client.close();
    await service.close();
  });

  // A null token makes a guest. What comes back records the states and messages, so that a test
  // can check them after the fact.
  function connect(token: string | null) {
    const states = new Map<string, string>();
    const lost = new Set<string>();
    const heard: unknown[] = [];
    const client = new TolvarClient({
      clientId: 'app',
      delegatorClientId: 'app',
      kavel: { track() {} },
      logger: { error() {}, debug() {}, updateSessionId() {} },
      authToken$: new BehaviorSubject(token),
      createSocket: (url) => new WebSocket(url) as never,
    });
    clients.push(client);
    return {
      states,
      /** The topics that were ever lost: a client can be back at once. */
      lost,
      heard,
      listen({ topic, parser }: PushTopic<unknown>) {
        const { messages$, status$ } = client.getTopic(topic ?? '');
        // Stores what the topic's own parser makes of a message, so the tests see what the app
        // would see.
        messages$.subscribe((payload) => heard.push(parser(payload)));
        status$?.subscribe((state) => {
          // Holds only the latest state of each topic, in the order in which the topics first
          // reported one.
          states.set(topic ?? '', state);
          if (state === 'lost') lost.add(topic ?? '');
        });
      },
    };
  }

  it('plays its examples to those who listen', async () => {
    const viewer = connect(VIEWER_TOKEN);
    viewer.listen(channelPoll('900'));
    viewer.listen(chatRoomsUser('42'));
    // The server sends a message only to those who listen at that moment, so playing an example
    // sooner could lose it.
    await until(() => expect([...viewer.states.values()]).toEqual(['subscribed', 'subscribed']));
    service.control('play', { event: 'poll-start', channel: 'orla' });
    // Nobody here listens to this channel. The timeout follows on the same connection, so once it
    // is heard with only one poll before it, this message has been shown not to arrive.
    service.control('play', { event: 'poll-start', channel: 'pax' });
    service.control('play', { event: 'timeout', channel: 'orla' });
    await until(() =>
      expect(viewer.heard).toMatchObject([{ created: true }, { action: 'timeout', channelID: '900' }]),
    );
    expect(() => service.control('play', { event: 'party' })).toThrow('There are: stream-up');

    service.control('push-drop');
    await until(() => expect(viewer.lost).toContain('channel-poll-v1.900'));
  });

  it('keeps a viewer’s topics private', async () => {
    const guest = connect(null);
    guest.listen(chatRoomsUser('42'));
    guest.listen(channelPoll('900'));
    // One request can be refused in part: the guest loses the private topic and still gets the
    // public one.
    await until(() => expect([...guest.states.values()]).toEqual(['refused', 'subscribed']));
  });
});

describe('createEvening', () => {
  beforeEach(() => void vi.useFakeTimers());
  // The spies sit on scene objects that the tests share, so one left in place would change the
  // next test.
  afterEach(() => void vi.restoreAllMocks());

  // Builds an evening without sockets. Its publish replaces the one of the context and collects
  // the messages in sent.
  function createStage() {
    const world = createWorld();
    const orla = world.userByLogin('orla') as WorldUser;
    const sent: { topic: string; message: unknown }[] = [];
    const evening = createEvening({
      ...createContext(world, [creatorGoals, raids, shoutouts]),
      publish(to, payload) {
        const { topic, parser } = to as PushTopic<unknown>;
        // The trip through JSON drops undefined fields, as the real connection does, before the
        // parser judges the message.
        sent.push({ topic: topic ?? '', message: parser(JSON.parse(JSON.stringify(payload))) });
      },
    });
    return { world, orla, sent, evening };
  }

  it.each(['goal', 'raid', 'shoutout'])('plays "%s" in messages that the app takes', (name) => {
    const { orla, sent, evening } = createStage();
    expect(evening.perform(name, orla, {})).toBe(true);
    vi.advanceTimersByTime(15 * 60_000);
    expect(sent.length).toBeGreaterThan(0);
    // Null is how a parser turns a message down; the topic is passed along to name the culprit
    // when this fails.
    for (const { topic, message } of sent) expect(message, topic).not.toBeNull();
    // The scene has ended, so it can start again.
    expect(evening.perform(name, orla, {})).toBe(true);
  });

  it('starts no scene by itself in a channel where two are running', () => {
    const { orla, evening } = createStage();
    const begun = vi.spyOn(creatorGoals.scenes?.goal as Scene, 'play');
    // Scenes yield seconds, so this one waits 3600 and outlasts the 900 that the test lets pass.
    // The raid below is as long, which keeps both running throughout.
    vi.spyOn(shoutouts.scenes?.shoutout as Scene, 'play').mockImplementation(function* () {
      yield 3600;
    });
    evening.perform('shoutout', orla, {});
    evening.perform('raid', orla, { seconds: 3600 });
    evening.start();
    vi.advanceTimersByTime(15 * 60_000);
    const channels = begun.mock.calls.map(([stage]) => stage.channel);
    // Without this, the next check would also pass if no goal had started anywhere.
    expect(channels.length).toBeGreaterThan(0);
    expect(channels).not.toContain(orla);
  });

  it('keeps a scene at its announced length, however often scenes start', () => {
    const { orla, evening } = createStage();
    evening.start(10);
    evening.perform('raid', orla, { seconds: 60 });
    vi.advanceTimersByTime(50_000);
    // False means that the raid is still running after 50 of its 60 seconds. If the pace of 10
    // shortened its waits as well, it would have been over after 6.
    expect(evening.perform('raid', orla)).toBe(false);
  });

  it('finishes a raid that has long to go, and sends nothing later', () => {
    const { orla, sent, evening } = createStage();
    evening.perform('raid', orla, { target: 'pax', seconds: 600 });
    evening.finish();
    expect(sent.at(-1)?.message).toMatchObject({ type: 'raid_go_v2' });
    // Counted after the finish, so a timer left behind would show up as an extra message.
    const { length } = sent;
    vi.advanceTimersByTime(15 * 60_000);
    expect(sent).toHaveLength(length);
  });

  it('starts scenes every few minutes in each channel, and none after close()', () => {
    const { world, evening, sent } = createStage();
    const begun = vi.spyOn(creatorGoals.scenes?.goal as Scene, 'play');
    evening.start();
    vi.advanceTimersByTime(15 * 60_000);
    // An average over the live channels. More than 1 and fewer than 10 in fifteen minutes means a
    // start every 1.5 to 15 minutes.
    const perChannel = begun.mock.calls.length / world.liveChannels().length;
    expect(perChannel).toBeGreaterThan(1);
    expect(perChannel).toBeLessThan(10);
    evening.close();
    const { length } = sent;
    vi.advanceTimersByTime(15 * 60_000);
    expect(sent).toHaveLength(length);
  });
});
