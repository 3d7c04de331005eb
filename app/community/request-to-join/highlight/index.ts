import { lazyComponent } from '#app/components';
import {
  type HighlightKind,
  type HighlightRegistration,
  highlightRegistrationLabels,
} from '../../highlights/registry';
import { CommunityHighlightEventType } from '../../highlights/store';
import type { RtjQueuePayload } from './payload';
import { RequestToJoinHighlightService } from './service';

export { joinRequestEntry, type RtjQueuePayload } from './payload';

const requestToJoinHighlightRegistration: HighlightRegistration<RtjQueuePayload> = {
  type: CommunityHighlightEventType.RequestToJoinQueueOpen,
  label: highlightRegistrationLabels.requestToJoin,
  renderer: lazyComponent(async () => (await import('./card')).RequestToJoinHighlightRenderer),
  expandable: false,
  ownsChrome: true,
};

export const requestToJoinKind: HighlightKind = {
  registration: requestToJoinHighlightRegistration,
  Service: RequestToJoinHighlightService,
};
