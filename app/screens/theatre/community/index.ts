export { TheatreHighlightServices, TheatreLeaderboard, TheatreTopOfChat } from './lazy';
export { TheatreSessionStoreProviders } from './session-stores';
