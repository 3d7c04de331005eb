import type { ChannelProfileOwnership, ChannelProfileUser } from './data';

export type ChannelProfileTabID = 'home' | 'about' | 'clips' | 'videos' | 'schedule' | 'chat';

/** What the profile hands to the panel of each tab. */
export interface ChannelProfilePanelProps {
  profile: ChannelProfileUser;
  ownership: ChannelProfileOwnership;
  /** Whether the profile is on screen, with nothing covering it. */
  visible: boolean;
  /** Whether the profile is visible and this is its active tab. */
  isFocused: boolean;
  /** Home calls this once its data has settled, which ends the wait-time measurement. */
  onContentLoaded(): void;
  onSelectTab(id: ChannelProfileTabID): void;
  testID: string;
}
