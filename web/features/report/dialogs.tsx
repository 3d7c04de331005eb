/*
 * Wraps two report dialogs so that their modules are imported on demand, with a spinner as the
 * placeholder, and passes on the wizard, which has its own wrapper.
 */
import { LoadingSpinner } from '#web/core-ui/motion';
import { loadOnDemand } from '#web/core-ui/on-demand';

export { ReportWizardNew } from './lazy-wizard';

export const ReportUserModal = loadOnDemand(() => import('./report-user-modal'), 'ReportUserModal', {
  placeholder: <LoadingSpinner size={32} />,
});

export const DSAPreloginModal = loadOnDemand(() => import('./prelogin-modal'), 'DSAPreloginModal', {
  placeholder: <LoadingSpinner size={32} />,
});
