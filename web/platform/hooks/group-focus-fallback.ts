import { useLostFocus } from '#app/components/core/lost-focus';

/**
 * Props for a group of controls, which takes the focus itself if the control that has it disappears or is disabled.
 * Tab then goes on to the group's next control.
 */
export const useGroupFocusFallback = () => ({
  tabIndex: -1,
  ...useLostFocus((group) => group.focus({ preventScroll: true })),
});
