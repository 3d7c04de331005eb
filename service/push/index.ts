import { type PushTopic, videoPlayback } from '../../app/pubsub/topics';
import type { CreateServicePart } from '../part';
import { createEvening } from './evening';
import { castOf, type ExampleName, examples } from './examples';
import { type SceneName, scenes } from './scenes';
import { createPushServer } from './server';

const choose = <T extends object>(all: T, name: unknown): keyof T => {
  if (Object.hasOwn(all, String(name))) return name as keyof T;
  throw new Error(`There is no "${name}". There are: ${Object.keys(all).join(', ')}`);
};

export const createPushPart: CreateServicePart = (context) => {
  const { world } = context;

  // Topics whose first id is the viewer's are told to nobody else.
  const cast = castOf(world);
  const privateKinds = new Set(
    Object.values(examples)
      .map((example) => example(cast)[0].topic?.split('.') ?? [])
      .flatMap(([kind = '', id]) => (id === cast.viewer.id ? kind : [])),
  );
  const server = createPushServer({
    world,
    refuse(topic, viewer) {
      const [kind = '', id] = topic.split('.');
      return privateKinds.has(kind) && id !== viewer?.id ? 'forbidden' : null;
    },
  });

  const publish = ({ topic }: PushTopic<unknown>, payload: unknown) => {
    if (topic) context.publish(topic, payload);
  };
  let lastId = 0;
  const evening = createEvening({
    world,
    publish,
    sayInChat: (login, line) => context.sayInChat(login, line),
    newId: (kind) => `${kind}-${++lastId}`,
  });
  if (world.isLively) evening.start();

  world.onStreamChange((channel, change) => {
    const viewers = channel.stream?.viewersCount ?? 0;
    publish(
      videoPlayback(channel.id),
      change === 'viewers' ? { type: 'viewcount', viewers } : { type: `stream-${change}` },
    );
  });

  return {
    upgrade(request, socket, head, { pathname }) {
      if (pathname !== '/push') return false;
      server.accept(request, socket, head);
      return true;
    },
    offers: {
      // Pictures have paths in the world, and whole addresses on the wire.
      publish: (topic, payload) =>
        server.publish(
          topic,
          JSON.stringify(payload ?? null).replaceAll('"/images/', `"${context.origin()}/images/`),
        ),
    },
    control: {
      /** Any payload on any topic. */
      push: ({ topic, payload }) => context.publish(String(topic), payload),
      /** One message by name, such as "poll-start". Without a name it lists them. */
      play({ event, channel, viewer }) {
        if (!event) return Object.keys(examples);
        const name: ExampleName = choose(examples, event);
        const [topic, payload] = examples[name](castOf(world, { channel, viewer }));
        publish(topic, payload);
        return { topic: topic.topic, payload };
      },
      /** A whole course of things, as the evening has them. */
      perform({ scene, channel }) {
        const name: SceneName = choose(scenes, scene);
        return { began: evening.perform(name, castOf(world, { channel }).channel) };
      },
      /** Starts the evening anew at a pace of 10, ten times as fast; 0 ends it. */
      evening: ({ pace = 1 }) => (Number(pace) > 0 ? evening.start(Number(pace)) : evening.stop()),
      'push-listeners': () => server.listeners(),
      'push-drop': () => server.drop(),
    },
    samples: {
      push: { topic: 'video-playback-v1.900', payload: { type: 'viewcount', viewers: 1200 } },
      play: { event: 'poll-start', channel: 'orla', viewer: 'me' },
      perform: { scene: 'prediction', channel: 'orla' },
      evening: { pace: 10 },
    },
    close() {
      evening.close();
      server.drop();
    },
  };
};
