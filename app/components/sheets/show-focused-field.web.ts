import type { ScrollView } from 'react-native';

export function showFocusedField(scroller: ScrollView | null): void {
  const element: HTMLElement | null = scroller?.getScrollableNode();
  element?.querySelector('input:focus, textarea:focus')?.scrollIntoView({ block: 'center' });
}
