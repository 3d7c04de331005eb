/** JSON text that holds a `Value`. */
export type JsonText<Value> = string & { readonly json?: Value };

/**
 * Data of the feed that a host has loaded ahead: the fields of these names, from the queries in `preloads.graphql`. Each
 * may be left out, but `currentUser` only without a login: it says whose data it is. Leave out what came with `errors`.
 */
export interface FeedPreload {
  currentUser?: unknown;
  /** The Live tab's first page. */
  feedItems?: unknown;
  /** The Live tab's chips. */
  subfeeds?: unknown;
  storyPreviewsWithOrder?: unknown;
  storiesCreationAccess?: unknown;
}

/** Data of a theatre that a host has loaded ahead, from the queries in `preloads.graphql`. Leave out what came with `errors`. */
export interface TheatrePreload {
  /** The field `channel` of `NativeChannelLiveQuery`. */
  channel?: unknown;
  /** The whole data of `ChatHistory`. */
  chatHistory?: unknown;
}
