import type { IconComponent } from '#app/components';
import { useExtensionsEntry } from '../../extensions';

export interface MoreMenuEntry {
  /** The suffix of the row's test id. */
  name: string;
  icon: IconComponent;
  label: string;
  /** Called once the menu has closed. */
  onPress(): void;
}

/** The entries that the channel has for the more menu, in order. The menu's button shows while there is one. */
export function useMoreMenuEntries(): MoreMenuEntry[] {
  const entries: (MoreMenuEntry | null)[] = [useExtensionsEntry()];
  return entries.filter((entry) => entry !== null);
}
