import { CommunityHighlightEventType, type HighlightInput, type HighlightItem } from '../../highlights';
import type { ZelvanePayload } from '../../kernel';

export const zelvaneHighlightID = (zelvaneID: string): string => `zelvane-${zelvaneID}`;

export const isZelvaneHighlight = (item: HighlightItem): item is HighlightItem<ZelvanePayload> =>
  item.event.type === CommunityHighlightEventType.Zelvane;

export const zelvaneCard = (payload: ZelvanePayload, viewUUID: string): HighlightInput => ({
  id: zelvaneHighlightID(payload.zelvaneID),
  viewUUID,
  event: { type: CommunityHighlightEventType.Zelvane, payload },
});
