import type { ComponentType } from 'react';
import { Route, Routes } from 'react-router';
import { loadOnDemand } from '#web/core-ui/on-demand';
import { NotFoundPage } from './not-found';
import { PageBoundary } from './page-boundary';

function page(name: string, load: () => Promise<{ default: ComponentType }>) {
  const Page = loadOnDemand(
    () =>
      load().catch((error) => {
        // Lifts the app's loading cover, which would hide the offer to retry.
        window.WebviewMethods?.reportWebviewReady?.();
        throw error;
      }),
    name,
    { isPage: true },
  );
  return (
    <PageBoundary key={name}>
      <Page />
    </PageBoundary>
  );
}

/** Each page by its path under /wv/. */
const PAGES = {
  'ads/transparency': page('webviews.ad-transparency', () => import('./ad-transparency')),
  'auth/login': page('webviews.auth.login', () => import('./login')),
  'auth/signup': page('webviews.auth.signup', () => import('./signup')),
  'clips/creation': page('webviews.clips.creation', () => import('./clip-creation')),
  'moderation/mod-logs': page('webviews.moderation.mod-logs', () => import('./mod-logs')),
  'moderation/mod-view-widgets': page(
    'webviews.moderation.mod-view-widgets',
    () => import('./mod-view-widgets'),
  ),
  'moderation/settings': page('webviews.moderation.settings', () => import('./moderation-settings')),
  report: page('webviews.report-wizard-portal', () => import('./report')),
  'user-challenge': page('webviews.user-challenge', () => import('./user-challenge')),
  ...(__DEV__ && { 'dev-only-page': page('webviews.dev-only-page', () => import('./dev-only-page')) }),
};

export function PortalRoutes() {
  return (
    <Routes>
      {Object.entries(PAGES).map(([path, element]) => (
        <Route key={path} path={`/wv/${path}`} element={element} />
      ))}
      <Route path="*" element={<NotFoundPage />} />
    </Routes>
  );
}
