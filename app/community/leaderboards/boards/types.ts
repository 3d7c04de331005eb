/** The kinds of board, in the order in which they are listed. */
export const BOARD_TYPES = ['SUBGIFT', 'CHEER', 'CLIP'] as const;

export type LeaderboardBoardType = (typeof BOARD_TYPES)[number];

export type LeaderboardTimePeriod = 'DAY' | 'ALLTIME' | (string & {});

/** The number of places that a board lists. */
export const TOP_PLACES = 10;

export interface LeaderboardClip {
  slug: string;
  title: string;
  thumbnailURL: string;
  url: string;
}

/** One ranked row. On the clip board, its user is the clip's curator. */
export interface LeaderboardEntry {
  id: string;
  rank: number;
  score: number;
  displayName: string;
  login: string;
  userId: string;
  boardType: LeaderboardBoardType;
  clip?: LeaderboardClip;
}

export interface LeaderboardBoard {
  type: LeaderboardBoardType;
  entries: readonly LeaderboardEntry[];
  empty: boolean;
  timePeriod: LeaderboardTimePeriod;
  secondsRemaining: number;
  myPosition: LeaderboardEntry | null;
}

/** What analytics events say about a board. */
export interface LeaderboardInteractionContext {
  boardType: LeaderboardBoardType;
  timePeriod: LeaderboardTimePeriod;
  size: number;
  currentRank: number | null;
}
