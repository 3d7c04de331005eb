/*
 * Defers the import of the report wizard, with the page spinner as its placeholder.
 */
import { loadOnDemand } from '#web/core-ui/on-demand';
import { PageLoading } from '../page-parts';

export const ReportWizardNew = loadOnDemand(() => import('./report-wizard'), 'ReportWizardNew', {
  placeholder: <PageLoading />,
});
