import {
  CommunityHighlightEventType,
  type HighlightAction,
  type HighlightItem,
  pushHighlight,
  removeHighlight,
} from '../../highlights';
import type { ZelvanePayload } from '../../kernel';

export const zelvaneHighlightID = (zelvaneID: string): string => `zelvane-${zelvaneID}`;

export const isZelvaneHighlight = (item: HighlightItem): item is HighlightItem<ZelvanePayload> =>
  item.event.type === CommunityHighlightEventType.Zelvane;

export const pushZelvaneHighlight = (payload: ZelvanePayload, viewUUID: string): HighlightAction =>
  pushHighlight(
    { type: CommunityHighlightEventType.Zelvane, payload },
    zelvaneHighlightID(payload.zelvaneID),
    viewUUID,
  );

export const removeZelvaneHighlight = (zelvaneID: string): HighlightAction =>
  removeHighlight(zelvaneHighlightID(zelvaneID));
