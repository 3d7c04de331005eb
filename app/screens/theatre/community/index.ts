export { TheatreHighlightServices, TheatreTopOfChat } from './lazy';
export { TheatreSessionStoreProviders } from './session-stores';
