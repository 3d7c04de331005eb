import { lazyComponent } from '#app/components';
import { PointsTrayButton } from './points-button';
import type { ChatTray } from './types';

export { EmoteOverlayReserve, UnopenedChestBadge } from './emote-decorations';
export type { ChatTray, TrayButtonProps, TrayProps } from './types';

const ChannelPointsTray = lazyComponent(async () => (await import('./points')).ChannelPointsTray);

/** The trays below the composer, in the order of their buttons. Load each `Tray` with `lazyComponent`. */
export const CHAT_TRAYS: readonly ChatTray[] = [
  { name: 'points', side: 'start', Button: PointsTrayButton, Tray: ChannelPointsTray },
];
