export {
  TheatreDrops,
  TheatreEventsBar,
  TheatreHighlightServices,
  TheatreLeaderboard,
  TheatreTopOfChat,
} from './lazy';
export { TheatreSessionStoreProviders } from './session-stores';
