import { clock, createRepeat, getErrorMessage, noop } from '#app/platform';
import { type Connection, createConnection } from './connection';
import type { ServerFrame } from './protocol';
import type { PushClient, PushStream, PushSubscription, PushTopicHandle } from './push-client';
import { countRejectedPayload } from './rejected-payloads';

/** How long the socket stays open without topics. The next screen usually subscribes to topics of its own. */
const IDLE_MS = 30_000;

export interface TolvarClientOptions {
  clientId: string;
  delegatorClientId: string;
  kavel: { track(event: string, properties: Record<string, unknown>): void };
  logger: {
    error(error: unknown, message: string, context?: { topicPrefix?: string }): void;
    debug(message: string, context?: unknown): void;
    updateSessionId(sessionId: string): void;
  };
  /** Emits the current token at once, and every later one; null while nobody is signed in. */
  authToken$: PushStream<string | null>;
  createSocket?(url: string): WebSocket;
}

interface Listener<T> {
  hear(value: T): void;
}

interface Topic {
  status: 'pending' | 'subscribed' | 'refused' | 'lost';
  messages: Set<Listener<unknown>>;
  statuses: Set<Listener<string>>;
}

/**
 * The app's push-message client. All listeners of a topic share one subscription at the service; the socket is open
 * while there are any.
 */
export class TolvarClient implements PushClient {
  private readonly topics = new Map<string, Topic>();
  /** The topics subscribed on the current socket. */
  private readonly asked = new Set<string>();
  private readonly connection: Connection;
  private isReady = false;
  private isSyncPlanned = false;
  private token: string | null = null;
  private tokenWatch: PushSubscription | null = null;
  private idleTimer: unknown;
  private lostAt: number | null = null;
  private readonly repeatSignIn = createRepeat({ canWait: true });
  private endSignIn = noop;

  constructor(private readonly options: TolvarClientOptions) {
    const { clientId, delegatorClientId, createSocket = (url) => new WebSocket(url) } = options;
    this.connection = createConnection({
      createSocket,
      auth: () => ({ op: 'auth', clientId, delegatorClientId, token: this.token }),
      onFrame: (frame) => this.receive(frame),
      onLost: () => this.lose(),
      onUnreadable: () => countRejectedPayload(null),
    });
  }

  getTopic(name: string): PushTopicHandle {
    return {
      messages$: { subscribe: (hear) => this.join(name, (topic) => topic.messages, { hear }) },
      status$: {
        subscribe: (hear) => {
          const subscription = this.join(name, (topic) => topic.statuses, { hear });
          hear(this.topicOf(name).status);
          return subscription;
        },
      },
    };
  }

  /** Closes the socket. The next subscription opens a new one. */
  close(): void {
    clock().clearTimeout(this.idleTimer);
    this.tokenWatch?.unsubscribe();
    this.tokenWatch = null;
    this.connection.close();
    this.lose();
    this.lostAt = null;
  }

  private topicOf(name: string): Topic {
    let topic = this.topics.get(name);
    if (!topic) {
      topic = { status: 'pending', messages: new Set(), statuses: new Set() };
      this.topics.set(name, topic);
    }
    return topic;
  }

  private join<T>(name: string, side: (topic: Topic) => Set<Listener<T>>, listener: Listener<T>) {
    side(this.topicOf(name)).add(listener);
    this.planSync();
    return {
      unsubscribe: () => {
        const topic = this.topics.get(name);
        if (topic && side(topic).delete(listener)) this.planSync();
      },
    };
  }

  /** Syncs once for all the changes of one render, so that a topic that only changes listeners stays live. */
  private planSync(): void {
    if (this.isSyncPlanned) return;
    this.isSyncPlanned = true;
    queueMicrotask(() => {
      this.isSyncPlanned = false;
      this.sync();
    });
  }

  private sync(): void {
    for (const [name, { messages, statuses }] of this.topics) {
      if (messages.size + statuses.size === 0) this.topics.delete(name);
    }
    clock().clearTimeout(this.idleTimer);
    if (this.topics.size > 0) this.open();
    else if (this.tokenWatch) this.idleTimer = clock().setTimeout(() => this.close(), IDLE_MS);
    if (!this.isReady) return;

    const wanted = [...this.topics.keys()].filter((name) => !this.asked.has(name));
    const unwanted = [...this.asked].filter((name) => !this.topics.has(name));
    for (const name of wanted) this.asked.add(name);
    for (const name of unwanted) this.asked.delete(name);
    if (wanted.length > 0) this.connection.send({ op: 'listen', topics: wanted });
    if (unwanted.length > 0) this.connection.send({ op: 'unlisten', topics: unwanted });
  }

  private open(): void {
    this.tokenWatch ??= this.options.authToken$.subscribe((token) => {
      if (token === this.token) return;
      this.token = token;
      this.connection.renew();
    });
    this.connection.open();
  }

  private lose(): void {
    this.endSignIn();
    this.isReady = false;
    this.asked.clear();
    this.lostAt = clock().now();
    for (const [name, topic] of this.topics) this.setStatus(name, topic, 'lost');
  }

  private receive(frame: ServerFrame): void {
    switch (frame.op) {
      case 'welcome':
        this.start(frame);
        return;
      case 'subscribed':
        for (const name of frame.topics) {
          const topic = this.topics.get(name);
          if (topic) this.setStatus(name, topic, 'subscribed');
        }
        return;
      case 'refused': {
        const topic = this.topics.get(frame.topic);
        if (topic) this.setStatus(frame.topic, topic, 'refused');
        this.report(new Error(`The push service refused a topic: ${frame.code}`), frame.topic);
        return;
      }
      case 'message': {
        const topic = this.topics.get(frame.topic);
        if (topic) this.tell(frame.topic, topic.messages, frame.payload);
      }
    }
  }

  private start({ sessionId, isSignedIn }: ServerFrame & { op: 'welcome' }): void {
    const { kavel, logger } = this.options;
    this.isReady = true;
    logger.updateSessionId(sessionId);
    if (this.token && !isSignedIn) {
      this.report(new Error('The push service did not accept the sign-in'));
      // A server that restarts can refuse a good login, and the socket then lasts for hours without the viewer's own topics.
      this.endSignIn = this.repeatSignIn(() => this.connection.renew());
    }
    if (this.lostAt !== null) {
      kavel.track('pubsub_reconnect', { downtime_ms: clock().now() - this.lostAt });
      this.lostAt = null;
    }
    this.sync();
  }

  private setStatus(name: string, topic: Topic, status: Topic['status']): void {
    topic.status = status;
    this.options.logger.debug(status, name);
    this.tell(name, topic.statuses, status);
  }

  /** Isolates listeners: one that throws doesn't affect the others. */
  private tell<T>(name: string, listeners: Set<Listener<T>>, value: T): void {
    for (const listener of [...listeners]) {
      try {
        listener.hear(value);
      } catch (error) {
        this.report(error, name);
      }
    }
  }

  private report(error: unknown, topicPrefix?: string): void {
    const message = getErrorMessage(error);
    this.options.logger.error(error, message, { topicPrefix });
  }
}
