export {
  TheatreDrops,
  TheatreEventsBar,
  TheatreHighlightServices,
  TheatreLeaderboard,
  TheatreLeaderboardStrip,
  TheatreTopOfChat,
} from './lazy';
export { TheatreSessionStoreProviders } from './session-stores';
