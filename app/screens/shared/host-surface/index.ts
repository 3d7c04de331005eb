export { type PageViews, usePageViews } from './page-views';
export {
  createHostSurfaceStore,
  type HostSurfaceStore,
  type SurfaceHost,
  useHostSurfaceState,
} from './store';
