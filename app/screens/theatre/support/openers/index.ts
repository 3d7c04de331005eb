export { SupportOpenersProvider, TheatreSupportProvider } from './provider';
export { supportModeLabel, supportSheetDetent } from './sheet-settings';
export { useSupportButtonOpeners } from './use-button-openers';
export { useSubscriberContext } from './use-subscriber-context';
