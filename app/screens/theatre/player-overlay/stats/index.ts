export { TheatreAdStatsOverlayHost, TheatreVideoStatsOverlayHost } from './hosts';
