import { use, useLayoutEffect, useState } from 'react';
import { StatusBar } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import type { Theme } from '../theme';

const BAR_STYLES = { light: 'dark-content', dark: 'light-content' } as const;

/** What lies behind the status bar, by the order in which the components mounted. */
const backgrounds = new Map<number, Theme['appearance']>();
let mounts = 0;
let isUpdateDue = false;

function update(): void {
  isUpdateDue = false;
  const background = backgrounds.get(Math.max(...backgrounds.keys()));
  StatusBar.setBarStyle(background ? BAR_STYLES[background] : 'default', true);
}

/** One change moves several entries, so the phone hears of it once. */
function scheduleUpdate(): void {
  if (!isUpdateDue) queueMicrotask(update);
  isUpdateDue = true;
}

/**
 * Keeps the phone's clock and battery legible over what the caller shows there. The caller that mounted last decides: a
 * window after its screen.
 */
export function useStatusBarOver(background: Theme['appearance'], isShown = true): void {
  const [order] = useState(() => ++mounts);
  // Android up to 14 can draw the bar above the app, in the host's own colours.
  const isUnderBar = isShown && (use(SafeAreaInsetsContext)?.top ?? 0) > 0;
  useLayoutEffect(() => {
    if (!isUnderBar) return;
    backgrounds.set(order, background);
    scheduleUpdate();
    return () => {
      backgrounds.delete(order);
      scheduleUpdate();
    };
  }, [order, background, isUnderBar]);
}
