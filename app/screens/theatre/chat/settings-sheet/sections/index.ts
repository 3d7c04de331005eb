import type { ComponentType } from 'react';
import { AppearanceSection } from './appearance';
import { ChannelModesSection } from './channel-modes';
import { FiltersSection } from './filters';
import { IdentitySection } from './identity';
import { ModerationSection } from './moderation';

/** The sections of the settings sheet, from the top. Each decides by itself whether it shows. */
export const SETTINGS_SECTIONS: Readonly<Record<string, ComponentType>> = {
  IdentitySection,
  AppearanceSection,
  FiltersSection,
  ModerationSection,
  ChannelModesSection,
};
