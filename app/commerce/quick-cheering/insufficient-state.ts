/*
 * Keeps in one module-wide store whether the shortage of Zibs is shown and how large it is; each
 * change replaces the whole state, so closing also resets the amount.
 */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

interface InsufficientZibsState {
  open: boolean;
  /** How many Zibs the viewer lacks. */
  zibsShort: number;
}

const CLOSED: InsufficientZibsState = { open: false, zibsShort: 0 };

const store = createStore(() => CLOSED);

export const openInsufficientZibs = (zibsShort: number): void =>
  store.setState({ open: true, zibsShort }, true);

export const closeInsufficientZibs = (): void => store.setState(CLOSED, true);

export const useInsufficientZibsState = (): InsufficientZibsState => useStore(store);
