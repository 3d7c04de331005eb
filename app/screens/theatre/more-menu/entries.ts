import { useIntl } from 'react-intl';
import { defineMessages, type IconComponent, IconDrops } from '#app/components';
import { useTheatreDrops } from '#app/theatre-session';
import { useExtensionsEntry } from '../extensions';

export const moreMenuMessages = defineMessages({
  // A menu with more commands.
  title: { id: 'MoreMenu.title', defaultMessage: 'More' },
  drops: { id: 'MoreMenu.drops', defaultMessage: 'Drops' },
});

export interface MoreMenuEntry {
  /** The suffix of the row's test id. */
  name: string;
  icon: IconComponent;
  label: string;
  /** Whether the entry's content replaces the menu in the same sheet. */
  opensInPlace?: boolean;
  /** Called once the menu has closed; with `opensInPlace`, at once. */
  onPress(): void;
}

function useDropsEntry(): MoreMenuEntry | null {
  const { formatMessage } = useIntl();
  const { dropsAvailable, openDrops } = useTheatreDrops();
  if (!dropsAvailable) return null;
  const label = formatMessage(moreMenuMessages.drops);
  return { name: 'drops', icon: IconDrops, label, opensInPlace: true, onPress: openDrops };
}

/** The entries that the channel has for the more menu, in order. The menu's button shows while there is one. */
export function useMoreMenuEntries(): MoreMenuEntry[] {
  const entries: (MoreMenuEntry | null)[] = [useDropsEntry(), useExtensionsEntry()];
  return entries.filter((entry) => entry !== null);
}
