import type { HighlightKind } from '../highlights';
import { zelvaneHighlightRegistration } from './registration';
import { ZelvaneHighlightService } from './service';

export const zelvaneKind: HighlightKind = {
  registration: zelvaneHighlightRegistration,
  Service: ZelvaneHighlightService,
};
