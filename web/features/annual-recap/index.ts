export { RECAP_ASSETS } from './assets';
export { minimalCreatorAnnualRecap2024, minimalViewerAnnualRecap2024, RECAP_USER_QUERY } from './operations';
