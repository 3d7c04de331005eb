/*
 * Ties the drops card into the highlights: the service decides when a card exists, and the
 * registration tells how it is drawn. The renderer comes through a dynamic import, so its code
 * loads apart from the service.
 */
import { lazyComponent } from '#app/components';
import {
  CommunityHighlightEventType,
  type HighlightKind,
  type HighlightRegistration,
  highlightRegistrationLabels,
} from '../../highlights';
import { type DropsHighlightPayload, DropsHighlightService } from './service';

export { dropsEntry } from './service';

/**
 * The card renders HighlightChrome itself, hence ownsChrome.
 */
const dropsHighlightRegistration: HighlightRegistration<DropsHighlightPayload> = {
  type: CommunityHighlightEventType.DropAvailable,
  label: highlightRegistrationLabels.drops,
  renderer: lazyComponent(async () => (await import('./card')).DropsHighlightRenderer),
  ownsChrome: true,
  recordsDismissal: false,
};

export const dropsKind: HighlightKind = {
  registration: dropsHighlightRegistration,
  Service: DropsHighlightService,
};
