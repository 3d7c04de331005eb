export const REDACTED_URL_PLACEHOLDER = '<url redacted>';
export const REDACTED_PAYLOAD_PLACEHOLDER = '<payload redacted>';

export function extractPlayerErrorCode(message: string): string | undefined {
  return /"error_code"\s*:\s*"([\w.-]{1,64})"/i.exec(message)?.[1];
}

/** Removes URLs, which hold the viewer's token: those with a scheme or host, and paths with a query. */
export const withoutAddresses = (text: string): string =>
  text
    .replace(/(?:https?:)?\/\/\S+?(?=[\s"')\]}]|$)/g, REDACTED_URL_PLACEHOLDER)
    // The query is optional, so that a long path without one is searched only once.
    .replace(/\/[\w./-]+(\?[^\s"')\]}]+)?/g, (path, query) => (query ? REDACTED_URL_PLACEHOLDER : path));

/** Removes a JSON list of records. */
function withoutPayload(text: string): string {
  const start = text.search(/\[\s*\{/);
  if (start < 0) return text;
  // Anchored: where the first list doesn't end, no later one does.
  const rest = text.slice(start).replace(/^\[\s*\{[\s\S]*\}\s*\]/, REDACTED_PAYLOAD_PLACEHOLDER);
  return text.slice(0, start) + rest;
}

/** The host's error message without response bodies and URLs. */
export function sanitizePlayerErrorMessage(message: unknown): string {
  if (typeof message !== 'string' || message === '') return '';
  const code = extractPlayerErrorCode(message);
  const text = withoutAddresses(withoutPayload(message));
  return code ? `${text} [error_code=${code}]` : text;
}

export interface PlayerErrorClassification {
  result?: string | null;
  code?: number | string | null;
  engineStopped?: boolean | null;
}

/** Tags for the report of a player error. */
export function playerErrorClassificationTags(
  error: PlayerErrorClassification | null | undefined,
): Record<string, string> {
  const tags: Record<string, string> = {};
  const { result, code, engineStopped } = error ?? {};
  if (result != null) tags.vx_player_error_result = result;
  if (code != null) tags.vx_player_error_code = String(code);
  if (engineStopped != null) tags.vx_player_engine_stopped = String(engineStopped);
  return tags;
}

const PASSING_REASONS = new Set(['network', 'unknown']);

/** Whether a failure may pass by itself, unlike a refusal. */
export const mayPlayerErrorPass = ({ reason }: { reason: string }): boolean => PASSING_REASONS.has(reason);

/** Whether an error stops playback until somebody acts. An engine that is still running may recover. */
export const isBlockingPlayerError = (error: { reason: string; engineStopped?: boolean }): boolean =>
  error.reason !== 'unknown' || error.engineStopped !== false;
