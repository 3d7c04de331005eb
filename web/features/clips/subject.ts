import { isRecord, parseJson } from '#app/platform';
import { portalsNamespace } from '#web/platform';

/** A clip to edit, or the place in a live broadcast to cut a new one from. */
export type ClipSubject = { slug: string } | { broadcastID: string; offsetSeconds: number };

/** Reads which clip to edit or create from the app's page state, or else from the address. */
export function readClipSubject(search: string): ClipSubject | null {
  const state = parseJson(portalsNamespace().initialPageState?.() ?? '');
  const query = new URLSearchParams(search);
  const slug = isRecord(state) ? state.slug : query.get('slug');
  if (typeof slug === 'string' && slug) return { slug };
  const broadcastID = query.get('broadcastID');
  const offsetSeconds = Number.parseFloat(query.get('offsetSeconds') ?? '');
  return broadcastID && Number.isFinite(offsetSeconds) ? { broadcastID, offsetSeconds } : null;
}
