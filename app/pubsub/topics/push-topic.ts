import type { Parser } from './wire';

export interface PushTopic<T> {
  /** The topic's full name. Null while an id is missing; then nothing is subscribed. */
  topic: string | null;
  /** Parses the topic's messages. One constant for each kind of topic, because a new parser subscribes again. */
  parser: Parser<T>;
  /** Set if a message makes every phone ask for more: each handles it at a moment of its own within this time. */
  spreadMs?: number;
}

/**
 * A topic whose messages change something that the service also answers to a query, such as a balance. Messages can be
 * missed, so only `usePushedFact` reads it, which asks again.
 */
export interface FactTopic<T> extends PushTopic<T> {
  isFact: true;
}

/** A topic whose messages tell what happens, such as a gift. One that is missed is over. */
export interface EventTopic<T> extends PushTopic<T> {
  isFact?: undefined;
}

/** The messages of a fact's topic as events, for a caller that shows each once and holds no state of them. */
export const eventsOf = <T>({ isFact: _, ...topic }: FactTopic<T>): EventTopic<T> => topic;

/** Any id a caller has; anything but a non-empty string yields no topic. */
export type TopicId = string | null | undefined | false;

const named = <T>(prefix: string, ids: TopicId[], parser: Parser<T>): EventTopic<T> => ({
  topic: ids.every((id) => typeof id === 'string' && id !== '') ? prefix + ids.join('.') : null,
  parser,
});

/** Creates the topics of one kind, each for one channel or one viewer. */
export const pushTopic =
  <T>(prefix: `${string}.`, parser: Parser<T>) =>
  (id: TopicId): EventTopic<T> =>
    named(prefix, [id], parser);

/** Creates the topics of one kind, each for one viewer in one channel. */
export const viewerInChannelTopic =
  <T>(prefix: `${string}.`, parser: Parser<T>) =>
  (userID: TopicId, channelID: TopicId): EventTopic<T> =>
    named(prefix, [userID, channelID], parser);

/** Short enough that nobody notices, and as long as that of a changed category. */
const SPREAD_MS = 3000;

/** Marks the topics of one kind whose messages make every phone ask for more, such as the names of new guests. */
export const spreadTopic =
  <Ids extends TopicId[], T>(topicOf: (...ids: Ids) => EventTopic<T>) =>
  (...ids: Ids): EventTopic<T> => ({ ...topicOf(...ids), spreadMs: SPREAD_MS });

/** Marks the topics of one kind as facts. */
export const factTopic =
  <Ids extends TopicId[], T>(topicOf: (...ids: Ids) => EventTopic<T>) =>
  (...ids: Ids): FactTopic<T> => ({ ...topicOf(...ids), isFact: true });
