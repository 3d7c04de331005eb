import type { ReactNode } from 'react';

export interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh(): void;
  /** How far below the list's top edge the spinner shows, to clear a header that covers the list. */
  progressViewOffset?: number;
  /** Set by `ScrollView` where the control wraps it. Don't pass it. */
  children?: ReactNode;
}
