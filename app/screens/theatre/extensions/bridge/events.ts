/*
 * Decides which analytics events of an extension page reach the app's tracker. A name outside the
 * fixed list is dropped silently, and the properties of a listed event pass through a second
 * filter that strips the keys belonging to the envelope.
 */
import type { AnalyticsProperties } from '#app/platform';

const FORWARDED_EVENTS = new Set([
  'extension_click',
  'extension_custom_tracking_event',
  'extension_follow',
  'extension_follow_confirm',
  'extension_follow_fail',
  'extension_follow_init',
  'extension_helper_load_success',
  'extension_longtask',
  'extension_mouseenter',
  'extension_network_request',
  'extension_render',
  'extension_ui_interaction_client',
  'extension_use_zibs_confirm',
  'extension_use_zibs_fail',
  'extension_use_zibs_init',
  'extension_use_zibs_link_user_fail',
  'extension_use_zibs_success',
  'extension_use_zibs_user_ineligible',
  'extension_view',
]);

/** An event's own properties override the envelope's, so a page could otherwise pose as another viewer. */
const ENVELOPE_PROPERTIES = new Set(['user_id', 'login', 'platform', 'device_id', 'user_agent']);

/**
 * The filter builds a new object, so the caller's `properties` stay unchanged: `{ login: 'x', sku:
 * 'y' }` is tracked as `{ sku: 'y' }`.
 */
export function forwardExtensionCoordinatorEvent(
  track: (name: string, properties: AnalyticsProperties) => void,
  name: string,
  properties: AnalyticsProperties,
): void {
  if (!FORWARDED_EVENTS.has(name)) return;
  track(
    name,
    Object.fromEntries(Object.entries(properties).filter(([key]) => !ENVELOPE_PROPERTIES.has(key))),
  );
}
