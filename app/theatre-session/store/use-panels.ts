import { useShallow } from 'zustand/react/shallow';
import { useTheatreSelector } from './context';
import type { TheatreState } from './store';

const PANEL_FIELDS = [
  'settingsOpen',
  'setSettingsOpen',
  'supportMode',
  'supportContext',
  'setSupportMode',
  'moreMenuOpen',
  'setMoreMenuOpen',
  'dropsOpen',
  'setDropsOpen',
  'extensionsOpen',
  'setExtensionsOpen',
  'giftTarget',
  'setGiftTarget',
  'costreamersOpen',
  'setCostreamersOpen',
  'collaborationOpen',
  'setCollaborationOpen',
  'communityOpen',
  'setCommunityOpen',
  'legendaryEmotesOpen',
  'setLegendaryEmotesOpen',
  'closeAllPanels',
  'gateAcknowledged',
  'setGateAcknowledged',
  'anySheetOpen',
] as const satisfies readonly (keyof TheatreState)[];

type TheatrePanels = Pick<TheatreState, (typeof PANEL_FIELDS)[number]>;

const selectPanels = (state: TheatreState) =>
  Object.fromEntries(PANEL_FIELDS.map((field) => [field, state[field]])) as TheatrePanels;

/** The theatre's panel flags with their setters. Re-renders for any of them, so a single sheet selects its own. */
export const useTheatrePanels = (): TheatrePanels => useTheatreSelector(useShallow(selectPanels));
