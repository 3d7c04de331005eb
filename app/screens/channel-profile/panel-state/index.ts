export { usePanelRefresh } from './use-panel-refresh';
export { PanelError, PanelLoading, PanelMessage } from './views';
