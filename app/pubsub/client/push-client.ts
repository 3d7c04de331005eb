export interface PushSubscription {
  unsubscribe(): void;
}

export interface PushStream<T> {
  subscribe(listener: (value: T) => void): PushSubscription;
}

export interface PushTopicHandle {
  /** One decoded JSON value for each push message. */
  messages$: PushStream<unknown>;
  /** "subscribed" while the topic is live; any other text while it isn't. */
  status$?: PushStream<string>;
}

/** All that the hooks need of the app's push client. */
export interface PushClient {
  getTopic(name: string): PushTopicHandle;
}
