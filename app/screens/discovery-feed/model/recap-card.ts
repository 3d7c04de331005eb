import type { GatedMedia } from '#app/screens/shared/content-gates';

/** One creator's recap in the recap row of the Live feed. */
export interface RecapCard {
  creatorId: string;
  creatorLogin: string;
  creatorDisplayName: string;
  creatorAvatarUrl?: string;
  thumbnailUrl?: string;
  videoUrl?: string;
  /** Who may see the video. */
  gate: GatedMedia;
  storyId: string;
  clipCount: number;
  latestClipAtMs?: number;
  clipTitle?: string;
  clipSlug?: string;
  clipAdTargeting?: {
    gameId?: string;
    gameIsMature?: boolean;
    language?: string;
    contentLabelIds: readonly string[];
  };
}
