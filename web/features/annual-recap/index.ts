// No page shows these pieces yet. They run at /wv/dev-only-page?scene=community. What the app shows is in `app/`.

export { RECAP_ASSETS } from './assets';
export { minimalCreatorAnnualRecap2024, minimalViewerAnnualRecap2024, RECAP_USER_QUERY } from './operations';
