import { createStore, type StoreApi } from 'zustand/vanilla';

/** The text being typed. A store, so that it outlives the closed sheet and a keystroke renders only the input. */
export type Draft = StoreApi<string>;

export const createDraft = (): Draft => createStore(() => '');

/** Puts the text of a failed comment back, in front of whatever was typed since. */
export const restoreDraft = (draft: Draft, text: string): void =>
  draft.setState((typed) => (typed ? `${text} ${typed}` : text));
