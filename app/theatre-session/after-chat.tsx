import { createContext, type ReactNode, startTransition, useContext, useEffect, useState } from 'react';
import { clock, noop, whenIdle } from '#app/platform';
import { useIsAfterFirstPicture } from './first-picture';

/** How long the rest waits for chat, which may be closed, hidden, or slow to load. */
const CHAT_WAIT_MS = 1000;
/** How long each turn waits for an idle phone. */
const TURN_WAIT_MS = 100;

/** Whose turns come first. Within a place, they follow the order of the calls. */
const PLACES = ['first', 'middle', 'last'] as const;
type Place = (typeof PLACES)[number];

interface Turn {
  mount(): void;
  place: Place;
}

/** Lets what can follow chat mount, one after another. */
function createTurns() {
  let waiting: Turn[] = [];
  let isOpen = false;
  /** The turn that renders now. It ends with the commit, so that a slow phone doesn't render several at once. */
  let current: Turn | null = null;
  let isIdleAwaited = false;

  function takeNext(): void {
    if (!isOpen || isIdleAwaited || current || waiting.length === 0) return;
    isIdleAwaited = true;
    whenIdle(() => {
      isIdleAwaited = false;
      current = waiting[0] ?? null;
      if (current) startTransition(current.mount);
    }, TURN_WAIT_MS);
  }

  return {
    /** Whether nothing is left to wait for. */
    areOver: () => isOpen && waiting.length === 0,
    open(): void {
      isOpen = true;
      takeNext();
    },
    /** Returns a function that ends the turn, or gives it up. */
    wait(turn: Turn): () => void {
      waiting = [...waiting, turn].sort((a, b) => PLACES.indexOf(a.place) - PLACES.indexOf(b.place));
      takeNext();
      return () => {
        waiting = waiting.filter((other) => other !== turn);
        if (current === turn) current = null;
        takeNext();
      };
    },
  };
}

const TurnsContext = createContext<ReturnType<typeof createTurns> | null>(null);

/** Holds back every `AfterChat` below it until chat shows its lines, or has had its time. */
export function AfterChatProvider({ children }: { children?: ReactNode }) {
  const [turns] = useState(createTurns);
  const isAfterFirstPicture = useIsAfterFirstPicture();
  useEffect(() => {
    if (!isAfterFirstPicture) return;
    const timer = clock().setTimeout(turns.open, CHAT_WAIT_MS);
    return () => clock().clearTimeout(timer);
  }, [isAfterFirstPicture, turns]);
  return <TurnsContext value={turns}>{children}</TurnsContext>;
}

/** Call the returned function once chat shows its lines. */
export const useReportChat = (): (() => void) => useContext(TurnsContext)?.open ?? noop;

/**
 * Turns true after chat shows, and stays so: for what chat can show without. Each caller has a turn of its own, while the
 * phone is idle, so that no touch waits for all of them. The place "first" is for what chat misses most, "last" for what
 * needs the others mounted. Outside a theatre it is true at once.
 */
export function useAfterChat(place: Place = 'middle'): boolean {
  const turns = useContext(TurnsContext);
  const [isDue, setDue] = useState(() => turns?.areOver() ?? true);
  useEffect(() => {
    if (!isDue) return turns?.wait({ mount: () => setDue(true), place });
  }, [isDue, turns, place]);
  return isDue;
}

/** Mounts its children when `useAfterChat` turns true, and keeps them. */
export const AfterChat = ({ children }: { children?: ReactNode }): ReactNode => useAfterChat() && children;
