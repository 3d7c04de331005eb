import { useLatestRef } from '#app/platform';
import type { PlayerAPI } from '#app/player';

/** The theatre's player commands for code outside the theatre. Null on Android, which publishes none. */
export const getTheatrePlayerApi = (): PlayerAPI | null => null;

/** Holds the theatre's latest player commands while the caller is mounted, without publishing them. */
export function useRegisterTheatrePlayerApi(api: PlayerAPI | null): void {
  useLatestRef(api);
}
