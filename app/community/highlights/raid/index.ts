import { lazyComponent } from '#app/components';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType, lifetimeCountdown } from '../store';
import type { RaidHighlightPayload } from './model';
import { RaidHighlightService } from './service';

export { RaidNotice } from './notice';
export { raidCard, raidEntry } from './service';

const raidHighlightRegistration: HighlightRegistration<RaidHighlightPayload> = {
  type: CommunityHighlightEventType.Raid,
  label: highlightRegistrationLabels.raid,
  renderer: lazyComponent(async () => (await import('./card')).RaidHighlightRenderer),
  compactCountdown: lifetimeCountdown,
  compactText: ({ event }) => event.payload.targetDisplayName,
  compactButtons: lazyComponent(async () => (await import('./exit')).RaidExit),
};

export const raidKind: HighlightKind = {
  registration: raidHighlightRegistration,
  Service: RaidHighlightService,
  startsWithChat: true,
};
