export { PortalRoutes } from './routes';
