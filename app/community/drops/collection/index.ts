export { ActiveCampaignsCard } from './active-campaigns-card';
