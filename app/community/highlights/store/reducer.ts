/*
 * Computes the next highlight state from a state and an action, and leaves the old state
 * untouched. The dispatcher at the end maps each action to a few helpers: one changes a single
 * item, one inserts or updates a pushed one, and one drops items. Each removal, whether by id,
 * expiry, refusal or a yielding gift banner, runs through that last helper, which keeps the index,
 * the notifications and the uuid in step with the list. An action without effect on an item
 * returns the same state object, so identity tells whether something changed.
 */
import { type DismissalLedger, EMPTY_LEDGER, isRefused, withRefusal } from '#app/platform';
import type { HighlightAction } from './actions';
import {
  CommunityHighlightEventType,
  type HighlightEvent,
  type HighlightItem,
  isGiftSubBanner,
  type HighlightStackState as State,
} from './types';

type Push = Extract<HighlightAction, { type: 'push-highlight' }>;

export const initialHighlightStackState = (uuid: string): State => ({
  currentIndex: 0,
  hide: false,
  highlights: [],
  listAllView: false,
  notifications: [],
  trackedHighlightIDs: new Set(),
  uuid,
  dismissed: EMPTY_LEDGER,
});

const isPin = (event: HighlightEvent) => event.type === CommunityHighlightEventType.PinnedChat;
/**
 * Other kinds count as toggled, which is what makes the automatic actions skip them.
 */
const isUserToggled = (event: HighlightEvent) => !isPin(event) || event.toggledByUser === true;
const withUserToggled = (event: HighlightEvent) => (isPin(event) ? { ...event, toggledByUser: true } : event);

/** Changes one item. Returns the same state if the id is unknown or no field differs. */
function withItem(state: State, id: string, change: (item: HighlightItem) => Partial<HighlightItem>): State {
  const item = state.highlights.find((candidate) => candidate.id === id);
  if (!item) return state;
  const fields = change(item);
  const names = Object.keys(fields) as (keyof HighlightItem)[];
  // Compares by identity, so a new event object counts as a change even with equal contents. An
  // empty `fields` passes as unchanged. Names missing from it keep their old values, such as the
  // lifetime when a push brings none.
  if (names.every((name) => fields[name] === item[name])) return state;
  return {
    ...state,
    highlights: state.highlights.map((other) => (other === item ? { ...item, ...fields } : other)),
  };
}

const withCurrentIndex = (state: State, currentIndex: number): State =>
  currentIndex === state.currentIndex ? state : { ...state, currentIndex };

/**
 * `type` is split off so that it doesn't end up in the item. `id` and `sticky` are split off so
 * that an update leaves stickiness alone, along with `hidden` and `expanded`.
 */
function withPushed(state: State, { type: _type, id, sticky, ...fields }: Push): State {
  if (state.highlights.some((item) => item.id === id)) return withItem(state, id, () => fields);
  const item = { ...fields, id, sticky, hidden: false, expanded: false };
  return { ...state, highlights: [item, ...state.highlights], currentIndex: 0 };
}

export function createHighlightReducer(newUUID: () => string) {
  /** Drops the matching items. The current item stays current if it survives. */
  function withHighlightsRemoved(state: State, isDropped: (item: HighlightItem) => boolean): State {
    const highlights = state.highlights.filter((item) => !isDropped(item));
    if (highlights.length === state.highlights.length) return state;
    const currentId = state.highlights[state.currentIndex]?.id;
    // With c, b, a and index 1, dropping c moves b to position 0, and the index follows. Dropping
    // b finds no position, so the index stays 1 and points at a. An emptied list gives 0.
    const position = highlights.findIndex(({ id }) => id === currentId);
    return {
      ...state,
      highlights,
      notifications: state.notifications.filter((id) => highlights.some((item) => item.id === id)),
      currentIndex:
        position >= 0 ? position : Math.max(0, Math.min(state.currentIndex, highlights.length - 1)),
      ...(highlights.length === 0 && { uuid: newUUID(), listAllView: false }),
    };
  }

  function withLedger(state: State, dismissed: DismissalLedger): State {
    if (dismissed === state.dismissed) return state;
    // The new ledger is in the state that is passed on, so it is kept even if no item is dropped.
    return withHighlightsRemoved({ ...state, dismissed }, ({ id, event }) =>
      isRefused(dismissed, id, event.stage),
    );
  }

  const withGiftBannersYieldedToTrovik = (state: State, { event }: Push): State =>
    event.type === CommunityHighlightEventType.Trovik
      ? withHighlightsRemoved(state, (item) => isGiftSubBanner(item.event.type))
      : state;

  return (state: State, action: HighlightAction): State => {
    switch (action.type) {
      case 'push-highlight':
        // Must come before the gift banners yield, or a refused Trovik would still clear them.
        if (isRefused(state.dismissed, action.id, action.event.stage)) return state;
        return withPushed(withGiftBannersYieldedToTrovik(state, action), action);
      case 'remove-highlight':
        return withHighlightsRemoved(state, ({ id }) => id === action.id);
      case 'dismiss-highlight': {
        const item = state.highlights.find(({ id }) => id === action.id);
        // Only records the refusal; the item then goes because the ledger refuses it. An unknown
        // id has no stage to record.
        return item ? withLedger(state, withRefusal(state.dismissed, item.id, item.event.stage)) : state;
      }
      case 'sync-dismissals':
        return withLedger(state, action.ledger);
      case 'prune-expired':
        // The bound is inclusive: an item with `expiresAt` 50 stays at 49 and goes at 50. One
        // without it never expires here.
        return withHighlightsRemoved(
          state,
          ({ expiresAt }) => expiresAt !== undefined && expiresAt <= action.now,
        );
      case 'remove-all':
        return withHighlightsRemoved(state, () => true);
      case 'set-current-index':
        return withCurrentIndex(state, action.index);
      case 'move-to-highlight': {
        const index = state.highlights.findIndex(({ id }) => id === action.id);
        if (index < 0) return state;
        // Overwrites `sticky` in both directions, but never collapses a card that is already open.
        return withItem(withCurrentIndex(state, index), action.id, ({ expanded }) => ({
          sticky: action.sticky,
          expanded: expanded || action.shouldExpand,
        }));
      }
      case 'toggle-expanded':
        return withItem(state, action.id, ({ expanded, event }) => ({
          expanded: !expanded,
          event: action.toggledByUser ? withUserToggled(event) : event,
        }));
      case 'auto-expand':
      case 'auto-collapse':
        return withItem(state, action.id, ({ event }) =>
          isUserToggled(event) ? {} : { expanded: action.type === 'auto-expand' },
        );
      case 'mark-intro-played':
        return withItem(state, action.id, () => ({ introPlayedKey: action.key }));
      case 'set-duration':
        return withItem(state, action.id, () => ({
          startedAt: action.startedAt,
          expiresAt: action.expiresAt,
        }));
    }
  };
}
