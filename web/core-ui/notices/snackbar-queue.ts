import type { ReactElement } from 'react';
import { createStore } from 'zustand/vanilla';

/** A `SnackbarItem`, or a component that renders one with the same `id`. */
type SnackbarElement = ReactElement<{ id: string }>;

interface QueuedSnackbar {
  /** New for every addition, so that a replaced snackbar starts its time again. */
  key: number;
  element: SnackbarElement;
}

export const queuedSnackbars = createStore<readonly QueuedSnackbar[]>(() => []);

let nextKey = 0;

const without = (id: string) => queuedSnackbars.getState().filter(({ element }) => element.props.id !== id);

export const snackbarQueue = {
  /** Adds a snackbar at the end of the queue, in place of one with the same id. */
  addSnackbarToQueue(element: SnackbarElement): void {
    queuedSnackbars.setState([...without(element.props.id), { key: nextKey++, element }], true);
  },
  removeSnackbarFromQueue(id: string): void {
    queuedSnackbars.setState(without(id), true);
  },
};
