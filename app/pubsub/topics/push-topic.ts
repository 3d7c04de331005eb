import type { Parser } from './wire';

export interface PushTopic<T> {
  /** The topic's full name. Null while an id is missing; then nothing is subscribed. */
  topic: string | null;
  /** Parses the topic's messages. One constant for each kind of topic, because a new parser subscribes again. */
  parser: Parser<T>;
}

/** Any id a caller has; anything but a non-empty string yields no topic. */
export type TopicId = string | null | undefined | false;

const named = <T>(prefix: string, ids: TopicId[], parser: Parser<T>): PushTopic<T> => ({
  topic: ids.every((id) => typeof id === 'string' && id !== '') ? prefix + ids.join('.') : null,
  parser,
});

/** Creates the topics of one kind, each for one channel or one viewer. */
export const pushTopic =
  <T>(prefix: `${string}.`, parser: Parser<T>) =>
  (id: TopicId): PushTopic<T> =>
    named(prefix, [id], parser);

/** Creates the topics of one kind, each for one viewer in one channel. */
export const viewerInChannelTopic =
  <T>(prefix: `${string}.`, parser: Parser<T>) =>
  (userID: TopicId, channelID: TopicId): PushTopic<T> =>
    named(prefix, [userID, channelID], parser);
