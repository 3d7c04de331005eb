import { type Dispatch, type SetStateAction, useCallback, useLayoutEffect, useState } from 'react';
import { create, type StoreApi, type UseBoundStore } from 'zustand';
import { onViewerLeave, type ViewerId } from './identity';

interface Drafts<T> {
  /** What is parked, by place and author. */
  parked: ReadonlyMap<string, T>;
  /** Keeps what its author has written at a place, such as a channel's chat. An empty draft drops it. */
  park(place: string, draft: T, author: ViewerId): void;
  /** Puts back what wasn't sent after all, unless its author has begun something else there. Returns whether it did. */
  giveBack(place: string, draft: T, author: ViewerId): boolean;
  /** Drops a draft that has been sent, unless its author has written on. */
  discard(place: string, draft: T, author: ViewerId): void;
  /** Returns what the viewer has written at the place; the empty draft without any. */
  peek(place: string, viewer: ViewerId): T;
  /** Gives the viewer what was begun at the place before the service had named them. */
  adopt(place: string, viewer: ViewerId): void;
}

export type DraftStore<T> = UseBoundStore<StoreApi<Drafts<T>>>;

/**
 * What is left of a text once a part of it has been sent: the words written after that part, or another text. Of a part
 * that the viewer has edited since, only the edit is left: a cheer at its start would cost again.
 */
export function withoutSent(text: string, sent: string): string {
  if (text.startsWith(sent)) return text.slice(sent.length).trimStart();
  const sentWords = sent.split(' ');
  const words = text.split(' ');
  const edited = words.findIndex((word, index) => word !== sentWords[index]);
  return edited === -1 ? '' : words.slice(edited).join(' ');
}

const keyOf = (place: string, author: ViewerId): string => JSON.stringify([place, author ?? null]);

/**
 * Creates a store of what viewers write: a chat line, a comment, a title. A draft outlives its view and its author's
 * login, waits for them, and shows to nobody else. One that was begun before the service had named its author becomes
 * theirs.
 */
export function createDraftStore<T>(empty: T): DraftStore<T> {
  const store = create<Drafts<T>>()((set, get) => ({
    parked: new Map(),
    park(place, draft, author) {
      const parked = new Map(get().parked);
      parked.delete(keyOf(place, null));
      if (Object.is(draft, empty)) parked.delete(keyOf(place, author));
      else parked.set(keyOf(place, author), draft);
      set({ parked });
    },
    giveBack(place, draft, author) {
      const isFree = Object.is(get().peek(place, author), empty);
      if (isFree) get().park(place, draft, author);
      return isFree;
    },
    discard(place, draft, author) {
      if (Object.is(get().peek(place, author), draft)) get().park(place, empty, author);
    },
    peek(place, viewer) {
      const { parked } = get();
      // What they write before the service names them is newer than what has waited for them.
      return parked.get(keyOf(place, null)) ?? parked.get(keyOf(place, viewer)) ?? empty;
    },
    adopt(place, viewer) {
      const { parked, peek, park } = get();
      if (viewer && parked.has(keyOf(place, null))) park(place, peek(place, viewer), viewer);
    },
  }));
  // What has no author by now can wait for nobody.
  onViewerLeave(() =>
    store.setState(({ parked }) => ({
      parked: new Map([...parked].filter(([key]) => (JSON.parse(key) as unknown[])[1] !== null)),
    })),
  );
  return store;
}

/**
 * `useState` for what the viewer writes at a place. After a log-out it stays in sight where it was, until somebody logs
 * in: then it shows to its author only.
 */
export function useDraft<T>(
  store: DraftStore<T>,
  place: string,
  viewer: ViewerId,
): [T, Dispatch<SetStateAction<T>>] {
  const [author, setAuthor] = useState(viewer);
  if (author !== viewer && viewer !== null) setAuthor(viewer);
  useLayoutEffect(() => store.getState().adopt(place, author), [store, place, author]);
  const draft = store((state) => state.peek(place, author));
  const setDraft = useCallback(
    (next: SetStateAction<T>) => {
      const { peek, park } = store.getState();
      const before = peek(place, author);
      const draft = typeof next === 'function' ? (next as (before: T) => T)(before) : next;
      if (!Object.is(draft, before)) park(place, draft, author);
    },
    [store, place, author],
  );
  return [draft, setDraft];
}
