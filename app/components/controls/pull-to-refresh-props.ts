import type { ReactNode } from 'react';

export interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh(): void;
  /** False cancels a pull, and ignores new ones. Not on iOS, where a list that can't bounce has no pull. */
  enabled?: boolean;
  /** How far below the list's top edge the spinner shows, to clear a header that covers the list. */
  progressViewOffset?: number;
  /** Set by `ScrollView` where the control wraps it. Don't pass it. */
  children?: ReactNode;
}
