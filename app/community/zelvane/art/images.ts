import { makeEmoteURL } from '#app/emotes';
import { endpoints } from '#app/platform';
import type { ZelvanePayload } from '../../kernel';
import { ZELVANE_FALLBACK_EMOTE_ID } from '../model';
import { resolveZelvaneVariant } from '../variants';
import { COMMUNITY_ICON_URI, MARQUEE_GOLD_COIN_URI, MYTHIC_ICON_URI } from './generated/icons';

const ICONS = { community: COMMUNITY_ICON_URI, mythic: MYTHIC_ICON_URI, treasure: MARQUEE_GOLD_COIN_URI };

// Functions: the asset host is known only once the app has started.
export const zelvaneGiftImageURL = (): string => `${endpoints().staticAssets}/zelvane/gift.png`;

export const zelvaneChestImageURL = (scale: 2 | 4): string =>
  `${endpoints().staticAssets}/static-alert-asset/v1/zelvane_chest_${scale}x.png`;

export const cheerImageURL = (): string => `${endpoints().staticAssets}/actions/cheer/dark/static/100/4.png`;

export const emoteImageUrl = (emoteId: string): string => makeEmoteURL(emoteId, 2);

/** The image that stands for a train: its variant's icon, else its callout emote. */
export function trainImageURL(payload: ZelvanePayload): string {
  const { iconType } = resolveZelvaneVariant(payload);
  if (iconType) return ICONS[iconType];
  return emoteImageUrl(payload.expanded?.calloutEmote.id || ZELVANE_FALLBACK_EMOTE_ID);
}
