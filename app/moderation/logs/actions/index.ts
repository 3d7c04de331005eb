export { ActionsPage } from './actions-page';
