import { createStore } from 'zustand/vanilla';
import { type Clock, noop, clock as systemClock } from '#app/platform';
import { LibraryVmxClient, type LibraryVmxClientOptions } from '../adapter/library-vmx-client';
import { type ChatClient, type ChatLifecycleEvent, type ChatSocketFactory, SEND_FAILED } from '../connection';
import { type ChatEvent, isChatMessage, isRepliableMessage, rawTextOf } from '../events';
import { silentVmxLogger } from '../library';
import {
  buildLocalEchoEmotesTag,
  createThrottledFlushScheduler,
  EMPTY_ROOM_MODES,
  type ScheduleFlush,
} from '../util';
import { channelName, parseEmotes } from '../wire';
import { gateEntries, isBlockedUser, passBlockedGate } from './blocked';
import { ChatLines } from './chat-lines';
import { Crowd } from './crowd';
import { DelayQueue } from './delay-queue';
import { ChatModeration } from './moderation';
import { ChatReliabilityFunnel, reportConnectionStatus, reportLifecycle } from './reliability';
import { changeEntries } from './transcript';
import type {
  BlockedGate,
  ChatReliabilityReporter,
  ChatStore,
  ChatStoreActions,
  ChatStoreState,
} from './types';

export interface ChatStoreOptions {
  /** How long the channel holds its chat back, in milliseconds. */
  initialChatDelayMs?: number;
  /**
   * Schedules a flush. Don't share it between stores: it drops all requests but the latest, which would stall a chat.
   */
  scheduleFlush?: ScheduleFlush;
  socketFactory?: ChatSocketFactory;
  guestId?: number;
  autoConnect?: boolean;
  gifRenderingEnabled?: boolean;
  getLoadTimeOrigin?(): number;
  /** The viewer's token. `chatAuthOptions` returns both `login` and `token`, or neither. */
  token?: string;
  login?: string;
  clock?: Clock;
}

/** How many gifts to the viewer are kept. The last one can be from somebody whom they have blocked. */
const MAX_GIFTS = 10;

const INITIAL_STATE: ChatStoreState = {
  lines: [],
  bridgeLines: [],
  paused: false,
  pausedWindow: null,
  roomModes: EMPTY_ROOM_MODES,
  connected: false,
  suspended: false,
  loginRefused: false,
  isSendInDoubt: false,
  giftsToViewer: [],
  unreadCount: 0,
  chatHidden: false,
  scrollNonce: 0,
  historyLoaded: false,
  historyMessageCount: 0,
  blockedGate: { blockedUserIds: new Set(), revealedBlockedUserIds: new Set(), isModerator: false },
  deletedIds: new Set(),
  deletedUntil: { everybody: 0, byLogin: new Map() },
};

/** Creates one channel's chat store. Connects on `reconnect`, which the cache calls for the first holder. */
export function createChatStore(
  channelLogin: string,
  options: ChatStoreOptions = {},
  createClient: (options: LibraryVmxClientOptions) => ChatClient = (given) => new LibraryVmxClient(given),
): ChatStore {
  const {
    initialChatDelayMs = 0,
    scheduleFlush = createThrottledFlushScheduler(),
    clock = systemClock(),
  } = options;
  const channel = channelName(channelLogin);
  const ownLogin = options.login?.toLowerCase() || null;
  let isBackground = false;
  const current: ChatStore = createStore(() => ({ ...INITIAL_STATE, ...actions() }));
  const get = current.getState;
  const set = (changes: Partial<ChatStoreState>) => current.setState(changes);
  // What listeners have heard of. It stands still in the background: nobody looks, but Android would keep every change to a
  // view until the app returns.
  const shown: ChatStore = createStore(get);
  const show = () => shown.setState(get(), true);
  current.subscribe((state, previous) => {
    // What was said during a ban is read once it ends, also in the background.
    if (!isBackground || state.suspended !== previous.suspended) show();
  });

  const funnel = new ChatReliabilityFunnel();
  const facts = { channel, getChannelId: () => client.channelID || undefined };
  const client = createClient({
    channel,
    login: options.login,
    token: options.token,
    autoConnect: options.autoConnect,
    gifRenderingEnabled: options.gifRenderingEnabled,
    getLoadTimeOrigin: options.getLoadTimeOrigin,
    socketFactory: options.socketFactory,
    guestId: options.guestId,
    clock,
    logger: {
      ...silentVmxLogger,
      trackAndWarn: (event, properties) => funnel.report((reporter) => reporter.track(event, properties)),
    },
  });
  const lines = new ChatLines({
    channel,
    get,
    set,
    scheduleFlush,
    isConnected: () => client.isConnected() && !get().suspended,
  });
  const crowd = new Crowd({ clock, channel, ownLogin });
  const delays = new DelayQueue(clock, initialChatDelayMs, pushGated);
  const moderation = new ChatModeration({ channel, clock, lines, delays, crowd, get, set });
  let chatDelayMs = initialChatDelayMs;
  let { token } = options;
  /** The ids of the viewer's usable emotes, by token. */
  let emoteIds: ReadonlyMap<string, string> = new Map();
  /** True from losing the connection until the channel is joined again. */
  let isInOutage = false;
  /** How often the channel was joined. */
  let joins = 0;
  /** Whether a message has failed since then. Its copy may still come, or be lost with the connection. */
  let hasFailedSend = false;

  /** Takes a line from the socket. The viewer's own messages skip the channel's delay. */
  function onLine(line: ChatEvent): void {
    if (delays.isOn && isChatMessage(line) && line.user !== ownLogin) delays.add(line);
    else pushGated(line);
  }

  /** Pushes a line through the block list, and marks the message that it answers, which is shown by now. */
  function pushGated(line: ChatEvent): void {
    const passed = passBlockedGate(line, get().blockedGate);
    if (!passed) return;
    if (isRepliableMessage(passed) && passed.reply && !passed.hidden)
      lines.markReplied(passed.reply.parentMsgId);
    if (passed.type === 'subgift' && passed.recipientLogin === ownLogin)
      set({ giftsToViewer: [...get().giftsToViewer, passed].slice(-MAX_GIFTS) });
    lines.push(passed);
  }

  function onLifecycle(event: ChatLifecycleEvent): void {
    const { kind, reason } = event;
    const base = { id: '', vmxSentTs: 0, channel, ...(reason && { reason }) };
    if (kind === 'reconnecting' && !isInOutage) {
      isInOutage = true;
      // A flapping connection would otherwise push every message out with status lines.
      if (!lines.endsWith('chatreconnecting', 'chatconnected'))
        lines.push({ type: 'chatreconnecting', ...base });
    }
    if (kind === 'reconnect_failed' && !get().loginRefused) {
      set({ loginRefused: true });
      lines.push({ type: 'chatdisconnected', ...base });
    }
    reportLifecycle(funnel, facts, event);
  }

  function onOpen(): void {
    isInOutage = false;
    joins++;
    if (get().loginRefused) set({ loginRefused: false });
    if (hasFailedSend) set({ isSendInDoubt: true });
    hasFailedSend = false;
    // Either way a flush follows, which sets `connected`.
    if (lines.endsWith('chatconnected')) lines.schedule();
    else lines.push({ type: 'chatconnected', id: '', vmxSentTs: 0, channel, channelLogin: channel });
  }

  function trackStatus(reporter: ChatReliabilityReporter | null): void {
    if (!reporter?.sampling) {
      client.stopConnectionStatusTracking();
      return;
    }
    client.startConnectionStatusTracking(Math.max(1, reporter.heartbeatIntervalSec) * 1000, (status) => {
      const current = funnel.getReporter();
      if (current) reportConnectionStatus(current, facts, status);
    });
  }

  const subscriptions = [
    client.onLine(onLine),
    client.onMessage((message) => {
      if (!isBlockedUser(message.user.userID, get().blockedGate)) crowd.add(message);
    }),
    client.onModeration((event) => moderation.applyModeration(event)),
    client.onRoomState((state) => lines.setRoomState(state)),
    client.onLifecycle(onLifecycle),
    client.onMessageIdUpdate(({ nonce, id, badges, text }) => {
      lines.setServerId(nonce, id);
      if (badges) lines.setBadges(id, badges);
      if (text) lines.addEmotes(id, text);
    }),
    client.onOpen(onOpen),
    client.onClose(() => set({ connected: false })),
  ];

  const gateWith = (changes: Partial<BlockedGate>): BlockedGate => {
    const { blockedUserIds, revealedBlockedUserIds, isModerator } = { ...get().blockedGate, ...changes };
    return {
      blockedUserIds: new Set(blockedUserIds),
      revealedBlockedUserIds: new Set(revealedBlockedUserIds),
      isModerator,
    };
  };

  function actions(): ChatStoreActions {
    return {
      async send(text, reply, onDeliveredAfterAll) {
        const joinsBefore = joins;
        const dropReason = await client.send(text, reply, () => {
          lines.removeNewest((line) => line.type === 'notice' && line.noticeId === SEND_FAILED);
          onDeliveredAfterAll?.();
        });
        if (dropReason === SEND_FAILED) {
          if (joins === joinsBefore) hasFailedSend = true;
          // The copy can be on its way for as long as a bad network holds up the socket.
          set({ isSendInDoubt: true });
        }
        return dropReason;
      },
      confirmSent(recent) {
        const missed = lines.findMissedCopies(recent, (nonce) => client.isUnconfirmed(nonce));
        for (const { nonce, id } of missed) client.confirmSent(nonce, id);
        set({ isSendInDoubt: false });
      },

      setPaused: (paused) => lines.setPaused(paused),
      loadNewest: () => lines.loadNewest(),
      setChatHidden(chatHidden) {
        if (get().chatHidden === chatHidden) return;
        // Flush first, or lines that are already pending would later count as unread.
        lines.flush();
        set(chatHidden ? { chatHidden } : { chatHidden, unreadCount: 0 });
      },
      setIsBackground(next) {
        if (next === isBackground) return;
        if (!next) client.checkConnection();
        lines.setIsBackground(next);
        if (!next && crowd.isFast()) lines.reduce();
        isBackground = next;
        // Last, so that the return causes a single render.
        if (!next) show();
      },
      prependHistory: (entries) => lines.prependHistory(entries),
      backfillHistory: (entries) => lines.backfillHistory(entries),
      getActiveChatters: () => crowd.getActiveChatters(get().lines),
      getRecentMessages: () => crowd.getRecentMessages(),
      getArrival: (key) => lines.getArrival(key),
      updateBridgeLines: (update) => lines.updateBridgeLines(update),

      pushRewardRedemption: pushGated,
      pushLine: pushGated,
      pushRestrictedLowTrust(line) {
        if (!isChatMessage(line) || line.emotes.length > 0) return pushGated(line);
        // The push carries plain text, so emotes are recognised by their tokens.
        pushGated({
          ...line,
          emotes: parseEmotes(buildLocalEchoEmotesTag(rawTextOf(line.body), emoteIds) ?? undefined),
        });
      },
      pushNotice: (body, noticeId = '') =>
        lines.push({ type: 'notice', id: '', vmxSentTs: clock.now(), channel, noticeId, body }),
      pushUnbanNotice(note, requestId) {
        const isKnown = lines
          .current()
          .some(({ line }) => line.type === 'unbannotice' && line.requestId === requestId);
        if (isKnown) return;
        lines.push({
          type: 'unbannotice',
          id: '',
          vmxSentTs: clock.now(),
          channel,
          note: note ?? '',
          requestId,
        });
      },

      applyModerationAction: (action) => moderation.applyModerationAction(action),
      addModeratorActionLine: (input) => moderation.addModeratorActionLine(input),
      setIsModerator(isModerator) {
        if (isModerator === get().blockedGate.isModerator) return;
        set({ blockedGate: gateWith({ isModerator }) });
        delays.setDelay(isModerator ? 0 : chatDelayMs);
      },
      setDeletedMessageDisplay(display) {
        moderation.display = display;
      },
      setBlockedUserIds(blockedUserIds) {
        const before = get().blockedGate.blockedUserIds;
        const isAdded = [...blockedUserIds].some((id) => !before.has(id));
        if (!isAdded && blockedUserIds.size === before.size) return;
        // A new block also hides somebody whose messages were revealed before it.
        const revealed = [...get().blockedGate.revealedBlockedUserIds].filter((id) => before.has(id));
        const blockedGate = gateWith({ blockedUserIds, revealedBlockedUserIds: new Set(revealed) });
        // Unblocking doesn't restore lines that were dropped.
        if (isAdded) {
          lines.flush();
          crowd.forget((userId) => isBlockedUser(userId, blockedGate));
        }
        set({ blockedGate, ...(isAdded && { lines: gateEntries(get().lines, blockedGate) }) });
      },
      revealBlockedUser(userId) {
        lines.flush();
        const { blockedGate, lines: before } = get();
        const isNew = !blockedGate.revealedBlockedUserIds.has(userId);
        const revealed = changeEntries(before, (entry) => {
          const { key, line } = entry;
          const isHidden = isChatMessage(line) && line.userId === userId && line.hidden;
          return isHidden ? { key, line: { ...line, hidden: false } } : entry;
        });
        if (!isNew && revealed === before) return;
        const revealedBlockedUserIds = new Set([...blockedGate.revealedBlockedUserIds, userId]);
        set({ lines: revealed, ...(isNew && { blockedGate: gateWith({ revealedBlockedUserIds }) }) });
      },

      setChatDelayMs(delayMs) {
        chatDelayMs = delayMs;
        if (!get().blockedGate.isModerator) delays.setDelay(delayMs);
      },
      setChannelID(channelID) {
        client.channelID = channelID;
      },
      setChannelDisplayName(displayName) {
        crowd.channelDisplayName = displayName;
      },
      setEmoteTokenMap(emotes) {
        emoteIds = new Map([...emotes].map(([token, { id }]) => [token, id]));
        client.setEmoteTokenMap(emoteIds);
      },
      setSelfBadges: (badges) => client.setSelfBadges(badges),
      setSelfColor: (color) => client.setSelfColor(color),
      setSendChatMessage(transport, installed) {
        const isLate = !transport && installed !== undefined && installed !== client.onSendChatMessage;
        if (!isLate) client.onSendChatMessage = transport;
      },

      setNetworkOnline(isOnline) {
        if (isOnline) client.checkConnection();
      },
      setToken(next) {
        if (next === token) return;
        token = next;
        client.setToken(next);
        const { loginRefused, suspended } = get();
        if (loginRefused && !suspended) get().reconnect();
      },
      suspendConnection() {
        if (get().suspended) return;
        set({ suspended: true, connected: false });
        client.disconnect();
      },
      reconnect() {
        const { suspended, loginRefused } = get();
        if (suspended || loginRefused) set({ suspended: false, loginRefused: false });
        if (client.isConnected()) return;
        void client.connect();
        trackStatus(funnel.getReporter());
      },

      setReliabilityReporter(reporter) {
        funnel.setReporter(reporter);
        trackStatus(reporter);
        if (!reporter) return;
        reporter
          .resolveChannelId(channel)
          .then((channelID) => {
            client.channelID = channelID;
          })
          .catch(noop)
          .finally(() => funnel.flush(reporter));
      },
      flushReliabilityBacklog() {
        const reporter = funnel.getReporter();
        if (reporter) funnel.flush(reporter);
      },

      disconnect() {
        lines.flush();
        client.disconnect();
        lines.dispose();
        delays.clear();
        for (const unsubscribe of subscriptions) unsubscribe();
        client.onError = null;
        client.onSendChatMessage = null;
        funnel.flushTerminal();
        client.stopConnectionStatusTracking();
      },
    };
  }

  return { ...current, subscribe: shown.subscribe };
}
