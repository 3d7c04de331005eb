export { EnforcementModal } from './enforcement-modal';
export { useEnforcementNotice } from './use-enforcement-notice';
