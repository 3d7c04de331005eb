import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType } from '../store';
import { SocialSharingBadgeHighlightService, type SocialSharingBadgePayload } from './service';

const socialSharingBadgeHighlightRegistration: HighlightRegistration<SocialSharingBadgePayload> = {
  type: CommunityHighlightEventType.SocialSharingBadge,
  label: highlightRegistrationLabels.socialSharingBadge,
  renderer: lazyComponent(async () => (await import('./card')).SocialSharingBadgeHighlightRenderer),
  expandable: true,
};

export const socialSharingBadgeKind: HighlightKind = {
  registration: socialSharingBadgeHighlightRegistration,
  Service: SocialSharingBadgeHighlightService,
};
