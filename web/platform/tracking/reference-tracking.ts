import type { AnalyticsProperties } from '#app/platform';

const PREFIX = 'tt_';

/** The parameters that become page-view properties, without their prefix. */
export const REFERENCE_FIELDS = ['content', 'medium', 'content_index', 'email_id'] as const;

/**
 * Takes the `tt_` parameters out of a query; the others stay exactly as they were written. On a document's first
 * page view they describe a link from outside, which `is_external_reference` says.
 */
export function stripReferenceTracking(search: string, firstPageviewSent: boolean) {
  const pairs = search.replace(/^\?/, '').split('&');
  const kept = pairs.filter((pair) => !pair.startsWith(PREFIX));
  const referenceTracking: AnalyticsProperties = {};
  if (kept.length === pairs.length) return { search, referenceTracking };

  const parameters = new URLSearchParams(search);
  for (const field of REFERENCE_FIELDS) {
    if (parameters.has(PREFIX + field)) referenceTracking[field] = parameters.get(PREFIX + field);
  }
  referenceTracking.is_external_reference = !firstPageviewSent;
  return { search: kept.length > 0 ? `?${kept.join('&')}` : '', referenceTracking };
}
