import type { ReactNode } from 'react';

export interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh(): void;
  /**
   * Whether the viewer can pull. Turning this off cancels a pull. No effect on iOS, where a list that can't bounce has
   * no pull.
   */
  enabled?: boolean;
  /** How far below the list's top edge the spinner shows, to clear a header that covers the list. */
  progressViewOffset?: number;
  /** Set by `ScrollView` where the control wraps it. Don't pass it. */
  children?: ReactNode;
}
