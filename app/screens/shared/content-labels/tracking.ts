import type { Track } from '#app/telemetry';

interface ContentClassificationEvent {
  channelID: string | null | undefined;
  isLive: boolean;
  labelIds: readonly string[] | null | undefined;
  displayType: string | null | undefined;
  category?: string | null;
  broadcastId?: unknown;
  playSessionId?: unknown;
}

const propertiesOf = ({ channelID, isLive, labelIds, displayType }: ContentClassificationEvent) => ({
  channel_id: channelID ?? '',
  live: isLive,
  content_classification_label_set: JSON.stringify(labelIds ?? []),
  content_classification_label_display_type: displayType,
  content_classification_label_load_type: 'initial_load',
});

export function trackContentClassificationDisplay(track: Track, event: ContentClassificationEvent): void {
  const { category, broadcastId, playSessionId } = event;
  track('content_classification_label_display', {
    ...propertiesOf(event),
    ...(category && { category }),
    ...(broadcastId ? { broadcast_id: broadcastId } : null),
    ...(playSessionId ? { play_session_id: playSessionId } : null),
  });
}

export function trackContentClassificationClick(
  track: Track,
  event: ContentClassificationEvent & { action: string },
): void {
  track('content_classification_label_click', {
    action: event.action,
    ...propertiesOf({ ...event, displayType: event.displayType ?? 'disclosure' }),
    category: event.category ?? '',
    broadcast_id: event.broadcastId ?? '',
    play_session_id: event.playSessionId ?? '',
  });
}

interface BrandedContent {
  /** The id of the broadcast, video or clip. */
  event_id: string;
  content_type: string;
}

export function trackBrandedContentDisclosureClick(track: Track, content: BrandedContent): void {
  track('branded_content_disclosure_click', { ...content });
}

export function trackBrandedContentDisclosureRender(
  track: Track,
  content: BrandedContent,
  render: { render_start: number; render_end: number; visible: boolean },
): void {
  track('branded_content_disclosure_render', { ...content, ...render });
}
