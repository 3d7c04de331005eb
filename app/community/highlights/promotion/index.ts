import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType } from '../store';
import type { PromotionPayload } from './model';
import { PromotionHighlightService } from './service';
import { promotionTitle } from './texts';

const promotionHighlightRegistration: HighlightRegistration<PromotionPayload> = {
  type: CommunityHighlightEventType.Promotion,
  label: highlightRegistrationLabels.promotion,
  renderer: lazyComponent(async () => (await import('./card')).PromotionHighlightRenderer),
  expandable: true,
  compactTitle: ({ event }, intl) => promotionTitle(intl, event.payload.campaign),
};

export const promotionKind: HighlightKind = {
  registration: promotionHighlightRegistration,
  Service: PromotionHighlightService,
};
