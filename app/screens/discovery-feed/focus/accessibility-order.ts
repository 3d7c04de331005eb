import { useCallback, useRef, useState } from 'react';
import { findNodeHandle, type HostInstance } from 'react-native';
import { bindHostModule } from '#app/host';

interface AccessibilityOrder {
  /** Has the first view read before the second. Both are React tags. */
  setTraversalBefore(first: number, second: number): void;
}

/** The order in which Android's screen reader reads. */
export const hostAccessibilityOrder: AccessibilityOrder = bindHostModule<AccessibilityOrder>({
  name: 'VexoraAccessibilityOrder',
  methods: { setTraversalBefore: 'nothing' },
  substitute: { setTraversalBefore() {} },
});

/** Lets the phone's screen reader read the tabs before the feed below them. */
export function useAndroidFeedAccessibilityOrder(
  enabled: boolean,
  order: AccessibilityOrder = hostAccessibilityOrder,
) {
  const chromeRef = useRef<HostInstance>(null);
  const contentRef = useRef<HostInstance>(null);
  const [sent] = useState({ key: '' });
  const onLayout = useCallback(() => {
    if (!enabled) return;
    const [chrome, content] = [findNodeHandle(chromeRef.current), findNodeHandle(contentRef.current)];
    if (!chrome || !content) return;
    const key = `${chrome}:${content}`;
    if (key === sent.key) return;
    sent.key = key;
    order.setTraversalBefore(chrome, content);
  }, [enabled, order, sent]);
  return { chromeRef, contentRef, onLayout };
}
