/** What the web pages share with the app. Nothing here may load react-native. */
export { offlineInit } from '../assignment';
export { createEppoClient, type EppoConfig } from '../config';
export type { EppoClient } from '../flags';
