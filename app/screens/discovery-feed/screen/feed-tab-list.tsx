import { type ReactNode, useState } from 'react';
import { type FeedListBundle, FeedListView } from '../list';

/** The list of one tab. While another tab is shown it stays as it was last seen. */
export function FeedTabList({
  active,
  status,
  bundle,
  placeholder = null,
}: {
  active: boolean;
  /** Takes the place of the list. */
  status: ReactNode;
  bundle: FeedListBundle | null;
  placeholder?: ReactNode;
}) {
  const [lastShown, setLastShown] = useState<FeedListBundle | null>(null);
  if (active && !status && bundle && bundle !== lastShown) setLastShown(bundle);
  if (active && status) return status;
  const shown = active ? bundle : lastShown;
  return shown ? <FeedListView {...shown} /> : placeholder;
}
