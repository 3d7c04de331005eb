import type { ChannelProfileOwnership, ChannelProfileUser } from './data';

export type ChannelProfileTabID = 'home' | 'about' | 'clips' | 'videos' | 'schedule' | 'chat';

/** What the profile hands to the panel of each tab. */
export interface ChannelProfilePanelProps {
  profile: ChannelProfileUser;
  ownership: ChannelProfileOwnership;
  /** This is the active tab, and nothing covers the profile. */
  isFocused: boolean;
  /** Home calls this once its data has settled, which ends the wait-time measurement. */
  onContentLoaded(): void;
  onSelectTab(id: ChannelProfileTabID): void;
  testID: string;
}
