import type { AnalyticsProperties } from '#app/platform';
import { pageTracking } from '#web/platform';

const trackerOf = (event: string) => (properties: AnalyticsProperties) =>
  pageTracking.track(event, properties);

export const trackSharedChatHostActions = trackerOf('shared_chat_client_host_actions');
export const trackCollaborationHostAction = trackerOf('collaboration_client_host_action');
export const trackCollaborationGuestAction = trackerOf('collaboration_client_guest_action');
export const trackCollaborationSessionStart = trackerOf('collaboration_client_session_start');
export const trackCollaborationPhoneVerification = trackerOf('collaboration_client_phone_verification');
