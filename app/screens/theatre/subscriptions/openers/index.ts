export { SupportOpenersProvider, TheatreSupportProvider } from './provider';
export { supportModeLabel, supportSheetDetent } from './sheet-settings';
