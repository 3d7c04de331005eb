/*
 * Imports the modal and the panel dynamically, apart from the button's code.
 */
import { loadOnDemand } from '#web/core-ui/on-demand';

export const SubModal = loadOnDemand(() => import('./sub-modal'), 'SubModal');

export const SupportPanel = loadOnDemand(() => import('./support-panel'), 'SupportPanel');
