import { lazyComponent } from '#app/components';
import {
  CommunityHighlightEventType,
  type HighlightRegistration,
  highlightRegistrationLabels,
} from '../highlights';
import type { ZelvanePayload } from '../kernel';
import { zelvaneTypeName } from './model';

export const zelvaneHighlightRegistration: HighlightRegistration<ZelvanePayload> = {
  type: CommunityHighlightEventType.Zelvane,
  label: highlightRegistrationLabels.zelvane,
  renderer: lazyComponent(async () => (await import('./card')).ZelvaneHighlightRenderer),
  ownsChrome: true,
  fullBleed: true,
  compactTitle: ({ event }, intl) => zelvaneTypeName(intl, event.payload),
};
