/*
 * Serves push connections at /push and offers a way to publish on them. A message is turned into
 * JSON text, held back by the lag that is set, and handed to the server, which passes it to the
 * sockets that listen to its topic. The controls start messages of their own: from the examples,
 * from the scenes of the evening, or from a payload given by hand. The lag is shared state, set by
 * one control and read at each publish.
 */
import type { CreateServicePart } from '../part';
import { createEvening } from './evening';
import { castOf, type ExampleName, examples } from './examples';
import { createPushServer } from './server';

/**
 * Looks at own keys only, so an inherited name such as "toString" is refused like any unknown one.
 */
const choose = <T extends object>(all: T, name: unknown): keyof T => {
  if (Object.hasOwn(all, String(name))) return name as keyof T;
  throw new Error(`There is no "${name}". There are: ${Object.keys(all).join(', ')}`);
};

export const createPushPart: CreateServicePart = (context) => {
  const { world, domains } = context;

  // Topics whose first id is the viewer's are private to that viewer.
  const cast = castOf(world);
  // Builds every example once with the default cast and keeps the kind of its topic if the id
  // after the first dot is the viewer's. For viewer 42, "a.42" adds "a" and "b.900" adds nothing.
  const privateKinds = new Set(
    Object.values(examples)
      .map((example) => example(cast)[0].topic?.split('.') ?? [])
      .flatMap(([kind = '', id]) => (id === cast.viewer.id ? kind : [])),
  );
  const server = createPushServer({
    world,
    refuse(topic, viewer) {
      const [kind = '', id] = topic.split('.');
      // A guest has no id, so "a.42" is refused here before any domain is asked.
      if (privateKinds.has(kind) && id !== viewer?.id) return 'forbidden';
      // The first domain that gives a reason decides; null lets the viewer listen.
      return domains.map((domain) => domain.refuseTopic?.(topic, viewer, world)).find(Boolean) ?? null;
    },
  });

  let lagMs = 0;
  const evening = createEvening(context);
  if (world.isLively) evening.start();

  return {
    upgrade(request, socket, head, { pathname }) {
      if (pathname !== '/push') return false;
      server.accept(request, socket, head);
      return true;
    },
    offers: {
      publish(to, payload) {
        const topic = typeof to === 'string' ? to : to.topic;
        // Images and clips are paths in the world, and absolute URLs on the wire.
        const text = JSON.stringify(payload ?? null).replace(
          /"(\/(?:images|clip)\/)/g,
          `"${context.origin()}$1`,
        );
        // The text is fixed before the wait, so later changes to the payload do not show. The
        // timer checks the lag again, which is how a reset to 0 discards what still waits. Going
        // from 2000 to 500 discards nothing, and a newer message can then overtake an older one.
        if (topic && lagMs > 0) setTimeout(() => lagMs > 0 && server.publish(topic, text), lagMs);
        else if (topic) server.publish(topic, text);
      },
      listenersSince: ({ topic }) => (topic ? server.listenersSince(topic) : []),
    },
    title: 'Push messages',
    controls: {
      play: {
        about: 'Sends one example message by name. Without an event, lists the names.',
        example: { event: 'poll-start', channel: 'orla', viewer: 'me' },
        run({ event, channel, viewer }) {
          if (!event) return Object.keys(examples);
          const name: ExampleName = choose(examples, event);
          const players = castOf(world, { channel, viewer });
          // The hooks run before the example is built, and an unknown event has thrown before
          // either.
          for (const domain of domains) domain.beforePlay?.[name]?.(players, context);
          const [topic, payload] = examples[name](players);
          context.publish(topic, payload);
          return { topic: topic.topic, payload };
        },
      },
      perform: {
        about:
          'Plays a whole scene in a channel, such as a poll from start to end. Other fields are its options.',
        example: { scene: 'prediction', channel: 'orla' },
        run: ({ scene, channel, ...options }) => ({
          began: evening.perform(String(scene), castOf(world, { channel }).channel, options),
        }),
      },
      'finish-scenes': {
        about: 'Plays all running scenes to their end at once, such as a raid that still counts down.',
        run: () => evening.finish(),
      },
      evening: {
        about:
          'Starts random scenes in all live channels, "pace" times as often as usual. A pace of 0 stops them.',
        example: { pace: 10 },
        // Text that is no number becomes NaN, which is not above 0, so it stops the scenes as 0
        // does.
        run: ({ pace = 1 }) => (Number(pace) > 0 ? evening.start(Number(pace)) : evening.stop()),
      },
      push: {
        about: 'Sends any payload on any topic.',
        example: { topic: 'video-playback-v1.900', payload: { type: 'viewcount', viewers: 1200 } },
        run: ({ topic, payload }) => context.publish(String(topic), payload),
      },
      'push-listeners': {
        about: 'Counts the listeners of each topic.',
        run: () => server.listeners(),
      },
      'push-lag': {
        about:
          'Sends push messages so long after what they tell. Without "ms", at once again, and none that still waits.',
        example: { ms: 2000 },
        run({ ms = 0 }) {
          lagMs = Number(ms);
        },
      },
      'push-drop': {
        about: 'Cuts every push connection, as a bad network does.',
        run: () => server.drop(),
      },
    },
    close() {
      evening.close();
      server.drop();
    },
  };
};
