import { createStore } from 'zustand/vanilla';
import {
  createSharedDismissalLedger,
  type DismissalLedgerStore,
  isRefused,
  withRefusal,
} from '#app/platform';
import { hasMoved, staysOpen, withPlaced } from './order';
import {
  CommunityHighlightEventType,
  type HighlightEvent,
  type HighlightInput,
  type HighlightItem,
  type HighlightStackState,
  isGiftSubBanner,
} from './types';

const isPin = (event: HighlightEvent) => event.type === CommunityHighlightEventType.PinnedChat;

/**
 * Creates the stack of one theatre's highlights. It shares `dismissals` with the events bar: what the viewer dismisses
 * on one of them leaves both.
 */
export function createHighlightStackStore(
  newUUID: () => string,
  dismissals: DismissalLedgerStore = createSharedDismissalLedger(),
) {
  const { setState, ...store } = createStore<HighlightStackState>(() => ({
    currentIndex: 0,
    highlights: [],
    awaitedAnswers: 0,
    uuid: newUUID(),
  }));
  const find = (id: string) => store.getState().highlights.find((item) => item.id === id);

  /** Removes the matching items. The current item stays current if it survives. */
  function removeWhere(isGone: (item: HighlightItem) => boolean): void {
    const { highlights: before, currentIndex } = store.getState();
    const highlights = before.filter((item) => !isGone(item));
    if (highlights.length === before.length) return;
    const position = highlights.findIndex(({ id }) => id === before[currentIndex]?.id);
    setState({
      highlights,
      currentIndex: position >= 0 ? position : Math.max(0, Math.min(currentIndex, highlights.length - 1)),
      ...(highlights.length === 0 && { uuid: newUUID() }),
    });
  }

  /** Sets the items, with `current` in front. Without it, that is the first one. */
  function arrange(highlights: readonly HighlightItem[], current?: HighlightItem): void {
    const position = highlights.findIndex(({ id }) => id === current?.id);
    setState({ highlights, currentIndex: Math.max(0, position) });
  }

  /** Changes one item. An unknown id, or fields that are as they were, notify nobody. Expanding it collapses the others. */
  function change(id: string, fieldsOf: (item: HighlightItem) => Partial<HighlightItem>): void {
    const item = find(id);
    if (!item) return;
    const fields = fieldsOf(item);
    const names = Object.keys(fields) as (keyof HighlightItem)[];
    if (names.every((name) => fields[name] === item[name])) return;
    const { highlights, currentIndex } = store.getState();
    const changed = { ...item, ...fields };
    if (hasMoved(item, changed)) {
      const others = highlights.filter((other) => other !== item);
      const current = highlights[currentIndex];
      arrange(withPlaced(others, changed), current === item ? undefined : current);
      return;
    }
    setState({
      highlights: highlights.map((other) => {
        if (other === item) return changed;
        return fields.expanded && other.expanded ? { ...other, expanded: false } : other;
      }),
    });
  }

  /** Expands or collapses a pin that the viewer hasn't toggled. Other kinds ignore it. */
  const expandPin = (id: string, expanded: boolean) =>
    change(id, ({ event }) => (isPin(event) && !event.toggledByUser ? { expanded } : {}));

  dismissals.subscribe(({ ledger }) => removeWhere(({ id, event }) => isRefused(ledger, id, event.stage)));

  return {
    ...store,
    /** What the viewer has dismissed, here and on the events bar. */
    dismissals,

    /**
     * Adds a highlight in its place, or updates the one with this id. Without a lifetime it keeps the one that it has.
     * What the viewer has dismissed stays away.
     */
    pushHighlight({ id, sticky = false, continues, ...fields }: HighlightInput): void {
      const { event } = fields;
      if (isRefused(dismissals.getState().ledger, id, event.stage)) return;
      if (event.type === CommunityHighlightEventType.Trovik)
        removeWhere((item) => isGiftSubBanner(item.event.type));
      if (find(id)) {
        change(id, () => fields);
        return;
      }
      const { highlights, currentIndex } = store.getState();
      const predecessor = highlights.find((other) => other.id === continues);
      const item = { ...fields, id, sticky, hidden: false, expanded: predecessor?.expanded ?? false };
      const others = highlights
        .filter((other) => other !== predecessor)
        .map((other) => (other.expanded && !staysOpen(other, item) ? { ...other, expanded: false } : other));
      const placed = withPlaced(others, item);
      const current = placed.findIndex((other) => other.id === highlights[currentIndex]?.id);
      arrange(placed, current < placed.indexOf(item) ? placed[current] : undefined);
    },
    /** Announces a request that may bring a poll or a prediction. Call the returned function once it is answered. */
    awaitAnswer(): () => void {
      const add = (count: number) =>
        setState(({ awaitedAnswers }) => ({ awaitedAnswers: awaitedAnswers + count }));
      add(1);
      return () => add(-1);
    },
    /** Whether the viewer has declined a highlight. */
    setDeclined: (id: string, declined: boolean): void => change(id, () => ({ declined })),
    removeHighlight: (id: string): void => removeWhere((item) => item.id === id),
    /** Removes a highlight, and refuses further pushes of it in its current stage. */
    dismissHighlight(id: string): void {
      const item = find(id);
      if (item) dismissals.setState(({ ledger }) => ({ ledger: withRefusal(ledger, id, item.event.stage) }));
    },
    autoCollapse: (id: string): void => expandPin(id, false),
    autoExpand: (id: string): void => expandPin(id, true),
    markIntroPlayed: (id: string, key: string): void => change(id, () => ({ introPlayedKey: key })),
    moveToHighlight(id: string, shouldExpand: boolean, sticky = false): void {
      const index = store.getState().highlights.findIndex((item) => item.id === id);
      if (index < 0) return;
      setState({ currentIndex: index });
      change(id, ({ expanded }) => ({ sticky, expanded: expanded || shouldExpand }));
    },
    /** Removes what has expired by `now`. */
    pruneExpired: (now: number): void =>
      removeWhere(({ expiresAt }) => expiresAt !== undefined && expiresAt <= now),
    removeAll: (): void => removeWhere(() => true),
    /** `currentIndex` is a position in the state's `highlights`. */
    setCurrentIndex: (currentIndex: number): void => setState({ currentIndex }),
    setDuration: (id: string, startedAt: number, expiresAt: number): void =>
      change(id, () => ({ startedAt, expiresAt })),
    /** Expands or collapses an item for the viewer. */
    setExpanded: (id: string, expanded: boolean): void =>
      change(id, ({ event }) => ({
        expanded,
        event: isPin(event) ? { ...event, toggledByUser: true } : event,
      })),
  };
}

export type HighlightStackStore = ReturnType<typeof createHighlightStackStore>;
