import { PointsTrayButton } from './points-button';
import type { ChatTray } from './types';

export { EmoteOverlayReserve, UnopenedChestBadge } from './emote-decorations';
export type { ChatTray, TrayButtonProps, TrayProps } from './types';

/** The trays below the composer, in the order of their buttons. Load each `Tray` with `lazyComponent`. */
export const CHAT_TRAYS: readonly ChatTray[] = [{ name: 'points', side: 'start', Button: PointsTrayButton }];
