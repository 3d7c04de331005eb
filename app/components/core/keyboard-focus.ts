import type { HostInstance } from 'react-native';
import { noop } from '#app/platform';

// Helpers for a browser's keyboard. A phone's system moves the focus by itself, so they do nothing here.

const NO_FOCUS = { hasFocus: false, focusProps: {} };

/** Whether the focus is inside the view, and came there by keyboard. */
export const hasKeyboardFocus = (_view: HostInstance | null): boolean => false;

/**
 * Counts the control that has the keyboard focus as still having it, for `hasKeyboardFocus`, until the returned function
 * is called. For a window, which takes the focus and gives it back.
 */
export const borrowFocus = (): (() => void) => noop;

/** Returns a function that gives the focus back to the control that has it now, if it has got lost by then. */
export const rememberFocus = (): (() => void) => noop;

/**
 * Props that give a window the focus as it opens, rather than its first control: who presses Enter twice, or is typing,
 * would press that.
 */
export const windowFocus = (): object => ({});

/** Gives a control the keyboard focus once that gets lost, as with a card that was removed. Returns the clean-up. */
export const catchLostFocus = (_view: HostInstance | null): (() => void) => noop;

/** Props for a group of controls. If the one with the focus disappears, the group's first control takes the focus. */
export const useKeptFocus = (): object => ({});

/**
 * Props for a view whose content changes. If the control with the focus disappears or is disabled, what is left around it
 * takes the focus, until the control is enabled again. If it has disappeared with its page, the next page's first control
 * takes the focus, or the one that had it when that page was last shown.
 */
export const usePagesFocus = (_page?: string): object => ({});

/**
 * Whether a control of a group has the keyboard focus, and the props for the group. On a phone nothing has it.
 */
export const useHasFocus = (): { hasFocus: boolean; focusProps: object } => NO_FOCUS;

/** Moves the focus into a layer that opens no window of its own. The view must be focusable. */
export function focusLayer(_view: HostInstance | null): void {}

/** Scrolls the view's list just far enough to show the view. */
export function scrollIntoView(_view: HostInstance | null): void {}

/** Props that make a view one Tab stop. The arrow keys reach the controls inside it. */
export const singleTabStop = (_label: string): object => ({});
