import type { FeedContainerProps } from '../../context';
import type { ClipAsset, ClipContent, FeedNodeOf } from '../../model';

export type ClipContainerProps = FeedContainerProps<FeedNodeOf<'FeedClip'>>;

/** What every part of a clip card is given. */
export interface ClipRow extends ClipContainerProps {
  clip: ClipContent;
  /** The asset on show; undefined for a clip that has none. */
  asset: ClipAsset | undefined;
  isActive: boolean;
  feedVisible: boolean;
  /** Reports a tap on a named part of the card. */
  onItemClick(subsection: string): void;
}
