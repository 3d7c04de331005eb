import type { ComponentProps } from 'react';
import { Platform, Pressable } from 'react-native';

// In a browser a modal focuses its first focusable element, and with a `tabIndex` of -1 the area would be one. It can't
// show the focus, so there it has no `tabIndex`.
const UNFOCUSABLE = { tabIndex: Platform.OS === 'web' ? null : -1 } as object;

/**
 * A pressable area for touches alone, where a control, a key or a gesture does the same: neither the keyboard nor a screen
 * reader stops at it.
 */
export const TouchArea = (props: ComponentProps<typeof Pressable>) => (
  <Pressable accessible={false} {...UNFOCUSABLE} {...props} />
);
