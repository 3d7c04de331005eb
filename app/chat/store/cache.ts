import { createListeners, joinSubscriptions, lifecycle, type Subscription } from '#app/platform';
import { addChatReliabilityBacklog } from '../backlogs';
import type { ChatSocketFactory } from '../connection';
import { type ChatStoreOptions, createChatStore } from './create-chat-store';
import type { ChatStore } from './types';

/** The options that distinguish two stores of one channel. */
export type ChatStoreIdentity = Pick<ChatStoreOptions, 'login' | 'token' | 'socketFactory'>;

interface Entry {
  store: ChatStore;
  holders: number;
  isStarted: boolean;
  subscriptions: Subscription;
}

const entries = new Map<string, Entry>();
const listeners = createListeners();
const factoryNumbers = new WeakMap<ChatSocketFactory, number>();
let nextFactoryNumber = 0;

function factoryKey(factory: ChatSocketFactory | undefined): string {
  if (!factory) return 'default';
  let number = factoryNumbers.get(factory);
  if (number === undefined) {
    number = nextFactoryNumber++;
    factoryNumbers.set(factory, number);
  }
  return `f${number}`;
}

export const chatStoreKey = (
  channelLogin: string,
  { login = '', token, socketFactory }: ChatStoreIdentity = {},
): string => [channelLogin, login, token ? 'auth' : 'anon', factoryKey(socketFactory)].join('::');

/** The auth options of a store: both token and login, or neither (anonymous). */
export const chatAuthOptions = (
  token: string | null | undefined,
  login: string | null | undefined,
): Pick<ChatStoreOptions, 'token' | 'login'> => (token && login ? { token, login } : {});

function getEntry(channelLogin: string, options: ChatStoreOptions): Entry {
  const key = chatStoreKey(channelLogin, options);
  let entry = entries.get(key);
  if (!entry) {
    const store = createChatStore(channelLogin, options);
    const { flushReliabilityBacklog, setIsBackground } = store.getState();
    const subscriptions = joinSubscriptions(
      addChatReliabilityBacklog(flushReliabilityBacklog),
      lifecycle().subscribe((state) => setIsBackground(state === 'background')),
    );
    // A raid can open a channel while the phone is locked.
    setIsBackground(lifecycle().getState() === 'background');
    entry = { store, holders: 0, isStarted: false, subscriptions };
    entries.set(key, entry);
  }
  return entry;
}

/** Returns the cached store without connecting it; the first `acquireChatStore` connects. */
export const getOrCreateChatStore = (channelLogin: string, options: ChatStoreOptions = {}): ChatStore =>
  getEntry(channelLogin, options).store;

export function acquireChatStore(channelLogin: string, options: ChatStoreOptions = {}): ChatStore {
  const entry = getEntry(channelLogin, options);
  entry.holders++;
  if (!entry.isStarted) {
    entry.isStarted = true;
    entry.store.getState().reconnect();
  }
  return entry.store;
}

export const peekChatStore = (channelLogin: string, options?: ChatStoreIdentity): ChatStore | null =>
  entries.get(chatStoreKey(channelLogin, options))?.store ?? null;

/** Releases a store. The last release disposes of it a microtask later, so that a remount can reuse it. */
export function releaseChatStore(channelLogin: string, options?: ChatStoreIdentity): void {
  const key = chatStoreKey(channelLogin, options);
  const entry = entries.get(key);
  if (!entry || entry.holders === 0) return;
  entry.holders--;
  if (entry.holders > 0) return;
  queueMicrotask(() => {
    if (entry.holders > 0 || entries.get(key) !== entry) return;
    entry.store.getState().disconnect();
    entry.subscriptions.remove();
    entries.delete(key);
    listeners.notify();
  });
}

/** Notifies the listener when a store is removed from the cache. */
export function subscribeCache(listener: () => void): () => void {
  const subscription = listeners.add(listener);
  return () => subscription.remove();
}

export function _clearChatStoreCacheForTests(): void {
  for (const { store, subscriptions } of entries.values()) {
    subscriptions.remove();
    try {
      store.getState().disconnect();
    } catch {
      // A failed test may have left the store half-built.
    }
  }
  entries.clear();
}

export function _findChatStoreByFactoryForTests(factory: ChatSocketFactory | undefined): ChatStore | null {
  const ending = `::${factoryKey(factory)}`;
  const key = factory && [...entries.keys()].find((candidate) => candidate.endsWith(ending));
  return (key && entries.get(key)?.store) || null;
}
