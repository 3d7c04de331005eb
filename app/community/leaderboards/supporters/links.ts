import { endpoints, links, noop } from '#app/platform';

export const CREATOR_BADGE_REWARDS_TERMS_URL = `${endpoints().site}/legal/creator-badge-rewards-terms/`;

const open = (url: string): void => void links().openURL(url).catch(noop);

export const openCreatorBadgeHelp = (): void => open(`${endpoints().help}/s/article/creator-badge-rewards`);

export const openCreatorBadgeTerms = (): void => open(CREATOR_BADGE_REWARDS_TERMS_URL);
