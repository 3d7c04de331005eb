export { DELETE_SAFETY_NOTIFICATION_MUTATION, LIST_SAFETY_NOTIFICATIONS_QUERY } from './documents';
export { SafetyNotificationListener } from './listener';
export { APPEALS_PORTAL_URL, FLCErrorModal, useSafetyFlcModal } from './restriction';
export { SiteUsageRestrictedModal, useSafetyUsageLimit } from './usage-limit';
export { acquireUsageLimitGate, useUsageLimitGateActive } from './usage-limit-gate';
