/*
 * Keeps the push connections and delivers each message to the sockets that listen to its topic. A
 * socket is handed over by accept, signs in with an auth frame, with or without a known viewer,
 * and only then may listen. The sessions map ties these together: receive fills it, publish and
 * the counts read it, and a closing socket leaves it.
 */
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { ClientFrame, ServerFrame } from '#app/pubsub/client';
import type { World, WorldUser } from '../world';

interface Session {
  viewer: WorldUser | null;
  /** When the session began to listen to each topic. */
  topics: Map<string, number>;
}

export interface PushServerOptions {
  world: World;
  /** Why the viewer may not hear the topic, or null. */
  refuse(topic: string, viewer: WorldUser | null): string | null;
}

/** The sockets of the push service and what each of them listens to. */
export function createPushServer({ world, refuse }: PushServerOptions) {
  // Has no port of its own; the HTTP server passes upgrades on. A frame of more than 65,536 bytes
  // ends its connection.
  const sockets = new WebSocketServer({ noServer: true, maxPayload: 65_536 });
  const sessions = new Map<WebSocket, Session>();

  const send = (socket: WebSocket, frame: ServerFrame) => socket.send(JSON.stringify(frame));

  function receive(socket: WebSocket, frame: ClientFrame) {
    if (frame.op === 'ping') return send(socket, { op: 'pong' });
    if (frame.op === 'auth') {
      const viewer = world.viewerOf(frame.token);
      // Signing in again replaces the session, so the client has to listen to its topics anew.
      sessions.set(socket, { viewer, topics: new Map() });
      return send(socket, {
        op: 'welcome',
        sessionId: `push-${world.now().toString(36)}-${sessions.size}`,
        isSignedIn: viewer !== null,
      });
    }
    const session = sessions.get(socket);
    // A ping is answered before this point, even without a session.
    if (!session) return socket.close(1008, 'sign in first');
    if (frame.op === 'unlisten') {
      for (const topic of frame.topics) session.topics.delete(topic);
      return;
    }
    // Each refused topic gets its own answer, while the granted ones share one.
    const granted = frame.topics.filter((topic) => {
      const code = refuse(topic, session.viewer);
      if (code) send(socket, { op: 'refused', topic, code });
      return !code;
    });
    // Listening again to the same topic resets its start time.
    for (const topic of granted) session.topics.set(topic, world.now());
    if (granted.length > 0) send(socket, { op: 'subscribed', topics: granted });
  }

  sockets.on('connection', (socket) => {
    socket.on('message', (data) => {
      try {
        receive(socket, JSON.parse(String(data)));
      } catch {
        // Also reached when receive throws, for example on a listen frame without topics.
        socket.close(1007, 'unreadable');
      }
    });
    socket.on('close', () => sessions.delete(socket));
    // Without a listener, Node would throw the error; terminating leads to the close event, which
    // removes the session.
    socket.on('error', () => socket.terminate());
  });

  return {
    accept(request: IncomingMessage, socket: Duplex, head: Buffer): void {
      sockets.handleUpgrade(request, socket, head, (opened) => sockets.emit('connection', opened, request));
    },
    publish(topic: string, payload: string): void {
      // The payload is already JSON text and goes in as it is, so the caller must pass valid JSON.
      const frame = `{"op":"message","topic":${JSON.stringify(topic)},"payload":${payload}}`;
      for (const [socket, { topics }] of sessions) if (topics.has(topic)) socket.send(frame);
    },
    /** How many listen to each topic. */
    listeners(): Record<string, number> {
      const counts: Record<string, number> = {};
      for (const { topics } of sessions.values()) {
        for (const topic of topics.keys()) counts[topic] = (counts[topic] ?? 0) + 1;
      }
      return counts;
    },
    listenersSince: (topic: string): number[] =>
      [...sessions.values()].flatMap(({ topics }) => topics.get(topic) ?? []),
    /** Cuts every connection, as a bad network does. */
    drop(): void {
      // Includes sockets that never signed in, which the sessions do not know.
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}
