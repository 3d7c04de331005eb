import { rawIcon, withIcon } from './icon';
import * as paths from './paths';

// Icons of community features and of our own products.

export const RawIconCake = rawIcon(
  'RawIconCake',
  'M12.6 2.2a1 1 0 0 0-1.2 0 8 8 0 0 0-1.15 1.07C9.73 3.87 9 4.86 9 6a3 3 0 0 0 3 3H6a3 3 0 0 0-3 3v2a1.5 1.5 0 0 0 2.4 1.2l.67-.5a1 1 0 0 1 1.2 0l.26.2a3 3 0 0 0 3.6 0l.27-.2a1 1 0 0 1 1.2 0l.27.2a3 3 0 0 0 3.6 0l.26-.2a1 1 0 0 1 1.2 0l.67.5c.99.74 2.4.04 2.4-1.2v-2a3 3 0 0 0-3-3h-6a3 3 0 0 0 3-3c0-1.14-.73-2.14-1.25-2.73A8 8 0 0 0 12.6 2.2M4 17.42V20a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-2.58a1.5 1.5 0 0 1-1.4-.22l-.67-.5a1 1 0 0 0-1.2 0l-.26.2a3 3 0 0 1-3.6 0l-.27-.2a1 1 0 0 0-1.2 0l-.27.2a3 3 0 0 1-3.6 0l-.26-.2a1 1 0 0 0-1.2 0l-.67.5a1.5 1.5 0 0 1-1.4.22',
);
export const IconCake = withIcon(RawIconCake);

export const RawIconCelebration = rawIcon(
  'RawIconCelebration',
  'm8.08 7.26.1.08 8.48 8.49a1 1 0 0 1-.25 1.6l-.11.04L5.9 21.3a2.5 2.5 0 0 1-3.26-3.06l.05-.15L6.53 7.71a1 1 0 0 1 1.44-.52zm9.03 4.34c.9.05 2.16.24 3.24.9a1 1 0 0 1-.92 1.77l-.1-.06a5 5 0 0 0-2.33-.6 8 8 0 0 0-.95 0l-.31.03a1 1 0 0 1-.29-1.98 9 9 0 0 1 1.66-.06m2.02-2.78a1 1 0 0 1 .12 1.99h-.82a1 1 0 0 1-.12-1.99h.11zm-3.18-.77a1 1 0 0 1 .08 1.32l-.08.1-1.06 1.05a1 1 0 0 1-1.5-1.31l.08-.1 1.06-1.06a1 1 0 0 1 1.42 0M13.36 2.8c.45 1.34.21 2.82-.07 3.85a10 10 0 0 1-.69 1.86 1 1 0 0 1-1.79-.9 8 8 0 0 0 .55-1.5c.23-.82.34-1.73.17-2.47l-.06-.21a1 1 0 1 1 1.9-.64m5.4 2.44a1 1 0 0 1 0 1.42l-.7.7a1 1 0 1 1-1.41-1.41l.7-.7a1 1 0 0 1 1.42 0',
);
export const IconCelebration = withIcon(RawIconCelebration);

export const RawIconChannelPoints = rawIcon('RawIconChannelPoints', paths.CHANNEL_POINTS);
export const IconChannelPoints = withIcon(RawIconChannelPoints);

export const RawIconChest = rawIcon(
  'RawIconChest',
  'M7 4h10a5 5 0 0 1 5 5v1h-7V9a1 1 0 0 0-1-1h-4a1 1 0 0 0-1 1v1H2V9a5 5 0 0 1 5-5M2 12h7v2a1 1 0 0 0 1 1h4a1 1 0 0 0 1-1v-2h7v6a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2zM11 10h2v3h-2z',
);
export const IconChest = withIcon(RawIconChest);

export const RawIconComments = rawIcon(
  'RawIconComments',
  'M19 3a3 3 0 0 1 3 3v10a3 3 0 0 1-3 3H7.33L4 21.5c-.82.62-2 .03-2-1V6a3 3 0 0 1 3-3zm0 2H5a1 1 0 0 0-1 1v13l2.13-1.6a2 2 0 0 1 1.2-.4H19a1 1 0 0 0 1-1V6a1 1 0 0 0-1-1m-8 7a1 1 0 0 1 .12 2H8a1 1 0 0 1-.12-2H8zm5-4a1 1 0 1 1 0 2H8a1 1 0 0 1 0-2z',
);
export const IconComments = withIcon(RawIconComments);

export const RawIconConversations = rawIcon(
  'RawIconConversations',
  'M4 12a7 7 0 0 1 13.5-2.62 1 1 0 0 0 1.84-.76 9 9 0 1 0-16.07 7.99l-.78 2.65a1 1 0 0 0 1.25 1.25l2.65-.78a9 9 0 0 0 3.49 1.2 1 1 0 1 0 .24-1.98 7 7 0 0 1-2.88-1.04 1.4 1.4 0 0 0-1.17-.17l-1.15.34.34-1.15c.12-.41.05-.84-.17-1.17A7 7 0 0 1 4 12m16 4.5a3.5 3.5 0 1 0-1.63 2.96 1.3 1.3 0 0 1 .91-.18 1.3 1.3 0 0 1 .18-.9A3.5 3.5 0 0 0 20 16.5M16.5 11a5.5 5.5 0 0 1 4.82 8.15l.39 1.3a1 1 0 0 1-1.25 1.26l-1.31-.39A5.5 5.5 0 1 1 16.5 11',
);
export const IconConversations = withIcon(RawIconConversations);

export const RawIconCreatorCamp = rawIcon(
  'RawIconCreatorCamp',
  'M14.82 4.57a1 1 0 0 0-1.64-1.14L12 5.14l-1.18-1.7a1 1 0 1 0-1.64 1.13l1.6 2.34L2.49 19H2a1 1 0 1 0 0 2h20a1 1 0 0 0 0-2h-.47L13.2 6.91zM16 19h3.1L12 8.67 4.9 19h3.11l3.16-4.56a1 1 0 0 1 1.66 0zm-5.54 0h3.1L12 16.76z',
);
export const IconCreatorCamp = withIcon(RawIconCreatorCamp);

export const RawIconCrownFilled = rawIcon('RawIconCrownFilled', paths.CROWN_FILLED);
export const IconCrownFilled = withIcon(RawIconCrownFilled);

export const RawIconCrystalBall = rawIcon('RawIconCrystalBall', paths.CRYSTAL_BALL);
export const IconCrystalBall = withIcon(RawIconCrystalBall);

export const RawIconDateStart = rawIcon(
  'RawIconDateStart',
  'M16 3a1 1 0 0 1 1 1v1h2a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2h2V4a1 1 0 0 1 2 0v1h6V4a1 1 0 0 1 1-1M8 7H5v2h14V7h-3zm-3 4v8h14v-8zm2 2a1 1 0 0 1 1-1h.01a1 1 0 1 1 0 2H8a1 1 0 0 1-1-1m1 2a1 1 0 1 0 0 2h.01a1 1 0 1 0 0-2zm3-2a1 1 0 0 1 1-1h.01a1 1 0 1 1 0 2H12a1 1 0 0 1-1-1m1 2a1 1 0 1 0 0 2h.01a1 1 0 1 0 0-2zm3-2a1 1 0 0 1 1-1h.01a1 1 0 1 1 0 2H16a1 1 0 0 1-1-1m1 2a1 1 0 1 0 0 2h.01a1 1 0 1 0 0-2z',
);
export const IconDateStart = withIcon(RawIconDateStart);

export const RawIconDrops = rawIcon('RawIconDrops', paths.DROPS);
export const IconDrops = withIcon(RawIconDrops);

export const RawIconFennow = rawIcon(
  'RawIconFennow',
  'M2.8 5.23A1.2 1.2 0 0 1 4.7 4.18L8.73 7.2a1 1 0 0 0 .6.2h5.34a1 1 0 0 0 .6-.2l4.02-3.02c.82-.61 2 .03 1.92 1.05l-.53 7.06a3 3 0 0 1-.87 1.9l-6.4 6.4a2 2 0 0 1-2.82 0l-6.4-6.4a3 3 0 0 1-.87-1.9zm5.8 6.37a1.4 1.4 0 1 0 0 2.8 1.4 1.4 0 0 0 0-2.8m6.8 0a1.4 1.4 0 1 0 0 2.8 1.4 1.4 0 0 0 0-2.8',
);
export const IconFennow = withIcon(RawIconFennow);

export const RawIconFlame = rawIcon(
  'RawIconFlame',
  'm10.26 1.39 1.26.75A8 8 0 0 1 15 6.3q.34-.75.73-1.48l.98.98C18.9 8 21 11.3 21 14.5c0 4.3-2.65 7.02-6.89 7.5l-1.39.15.3-1.37a7 7 0 0 0 .23-2.25 3 3 0 0 0-.71-1.58q-.54-.68-.97-1.43c-1.14.9-1.58 1.7-1.72 2.37-.18.86.08 1.73.54 2.66l.83 1.65-1.83-.2a7.6 7.6 0 0 1-6.11-4.52c-1.05-2.63-.31-5.81 3.07-8.74a12 12 0 0 0 3.9-7.35m1.34 3.3a13.7 13.7 0 0 1-3.93 5.57c-2.92 2.52-3.18 4.84-2.53 6.48a5.4 5.4 0 0 0 2.78 2.79 5 5 0 0 1-.01-2.05c.32-1.54 1.43-3 3.57-4.33l1.08-.67.4 1.2c.35 1.06 1.08 1.8 1.65 2.73.63 1.02.75 2.2.62 3.36 2.62-.65 3.78-2.64 3.78-5.27 0-2.22-1.34-4.4-2.67-6.1-.55 1.22-1.7 1.65-2.83 2.22V9c0-1.37-.56-3.04-1.91-4.31Z',
);
export const IconFlame = withIcon(RawIconFlame);

export const RawIconFollowHollow = rawIcon(
  'RawIconFollowHollow',
  'M18.5 3.8a7.4 7.4 0 0 1 3.5 6.6c-.08 3.6-2.9 6.79-7.68 9.63-.71.42-1.46.97-2.32.97-.84 0-1.62-.56-2.32-.97C4.89 17.19 2.08 14 2 10.39A7.4 7.4 0 0 1 5.5 3.8a5.6 5.6 0 0 1 6.5.54 5.6 5.6 0 0 1 6.5-.54m-1.01 1.73c-1.4-.81-3.14-.78-4.65.74a1.2 1.2 0 0 1-1.68 0C9.65 4.75 7.9 4.72 6.5 5.53a5.4 5.4 0 0 0-2.5 4.82c.05 2.51 2.03 5.2 6.7 7.96.4.25.83.56 1.29.69.46-.13.89-.44 1.3-.69 4.66-2.77 6.64-5.45 6.7-7.96a5.4 5.4 0 0 0-2.51-4.82',
);
export const IconFollowHollow = withIcon(RawIconFollowHollow);

export const RawIconFormatLeaderboard = rawIcon(
  'RawIconFormatLeaderboard',
  'M14 3a2 2 0 0 1 2 2v3h4a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2v-6a2 2 0 0 1 2-2h4V5a2 2 0 0 1 2-2zm0 2h-4v14h4zm6 5h-4v9h4zM8 13H4v6h4z',
);
export const IconFormatLeaderboard = withIcon(RawIconFormatLeaderboard);

export const RawIconFriends = rawIcon('RawIconFriends', paths.FRIENDS);
export const IconFriends = withIcon(RawIconFriends);

export const RawIconGift = rawIcon('RawIconGift', paths.GIFT);
export const IconGift = withIcon(RawIconGift);

export const RawIconHeart = rawIcon('RawIconHeart', paths.HEART);
export const IconHeart = withIcon(RawIconHeart);

export const RawIconHourGlass = rawIcon('RawIconHourGlass', paths.HOUR_GLASS);
export const IconHourGlass = withIcon(RawIconHourGlass);

export const RawIconIntroduction = rawIcon(
  'RawIconIntroduction',
  'M7.88 3.6a2.5 2.5 0 0 1 3.54 0l3.5 3.5q.05-.54.2-1.02a3.5 3.5 0 0 1 2.16-2.17c.82-.3 1.65.11 1.96.9l2.01 6.03a8 8 0 0 1-1.93 8.19l-.48.47a8 8 0 0 1-11.31 0l-3.9-3.88a2.5 2.5 0 0 1 .4-3.86l-.4-.39a2.5 2.5 0 0 1 .43-3.87 2.5 2.5 0 0 1 3.48-3.48 3 3 0 0 1 .34-.42m-5 12.91a1 1 0 0 1 1.15.82 2 2 0 0 0 1.64 1.64 1 1 0 0 1-.34 1.98 4 4 0 0 1-3.28-3.28 1 1 0 0 1 .83-1.16M10 5.01a.5.5 0 0 0-.7.7l3.88 3.9a1 1 0 0 1-1.41 1.41L7.88 7.13l-.01-.01-1.4-1.4a.5.5 0 0 0-.71.7l4.6 4.6a1 1 0 1 1-1.42 1.41L5.68 9.2a.5.5 0 0 0-.63.77l3.9 3.89a1 1 0 0 1-1.42 1.41l-1.85-1.83a.5.5 0 0 0-.63.77l3.9 3.89a6 6 0 0 0 8.48 0l.47-.48a6 6 0 0 0 1.45-6.14l-1.81-5.45a1.2 1.2 0 0 0-.51.68c-.17.5-.19 1.32-.02 2.8a1 1 0 0 1-1.7.81zm2.01-3.13a1 1 0 0 1 1.16-.83A4 4 0 0 1 15.97 3a1 1 0 0 1-1.74 1 2 2 0 0 0-1.4-.97 1 1 0 0 1-.82-1.15',
);
export const IconIntroduction = withIcon(RawIconIntroduction);

export const RawIconLike = rawIcon(
  'RawIconLike',
  'M9.82 3.21a1.84 1.84 0 0 1 2.02-1.13c1.48.29 3.04 1.4 3.15 3.22l.01.2V8h2.4a4 4 0 0 1 3.97 4.52l-.03.2-.9 5A4 4 0 0 1 16.68 21H6a3 3 0 0 1-3-2.82V12a3 3 0 0 1 2.82-3h1.52zM7 11H6a1 1 0 0 0-1 1v6a1 1 0 0 0 1 1h1zm4.63-6.92-2.55 5.94-.07.26-.01.13V19h7.5a2 2 0 0 0 1.93-1.49l.03-.15.91-5A2 2 0 0 0 17.55 10l-.14-.01H15a2 2 0 0 1-2-1.85V5.5c0-.55-.43-1.12-1.2-1.37z',
);
export const IconLike = withIcon(RawIconLike);

export const RawIconMegaphone = rawIcon('RawIconMegaphone', paths.MEGAPHONE);
export const IconMegaphone = withIcon(RawIconMegaphone);

export const RawIconMention = rawIcon(
  'RawIconMention',
  'M4 12a8 8 0 0 1 8-8 7.75 7.75 0 0 1 8 8.39 4 4 0 0 1-.71 2.1c-.28.37-.57.54-.74.62-.75.37-1.13.2-1.28.09-.19-.15-.37-.5-.28-1.04v-.03l.5-5.03a1 1 0 0 0-1.86-.59A5 5 0 0 0 12.03 7 5.03 5.03 0 0 0 7 12a5.03 5.03 0 0 0 8.28 3.82q.26.55.75.95c.91.72 2.17.75 3.42.12.34-.16.9-.5 1.43-1.2s.96-1.68 1.11-3.08A9.75 9.75 0 0 0 12 2a10 10 0 1 0 0 20 10 10 0 0 0 4.45-1.04 1 1 0 0 0-.9-1.8A8 8 0 0 1 4 12m5 0c0-1.65 1.36-3 3.03-3A3.03 3.03 0 0 1 15 12.62 3.03 3.03 0 0 1 9 12',
);
export const IconMention = withIcon(RawIconMention);

export const RawIconNimbo = rawIcon('RawIconNimbo', paths.NIMBO);
export const IconNimbo = withIcon(RawIconNimbo);

export const RawIconPartyHat = rawIcon(
  'RawIconPartyHat',
  'M11.1 6.99q.13-.3.38-.45a2.4 2.4 0 1 1 1.04 0q.25.15.39.45l1.76 3.85-4.28-2.32zm4.75 6.41 2.84 6.22a1.4 1.4 0 0 1-1.27 1.98H6.58a1.4 1.4 0 0 1-1.27-1.98l1.94-4.25 9.35 4.98a.85.85 0 0 0 .8-1.5l-9.44-5.03 1.72-3.75z',
);

export const RawIconPoll = rawIcon(
  'RawIconPoll',
  'M6 4a1 1 0 0 0-2 0v16a1 1 0 0 0 1 1h14a1 1 0 1 0 0-2H6zm6 4a1 1 0 1 0 0-2H9a1 1 0 0 0 0 2zm6 3a1 1 0 0 1-1 1H9a1 1 0 1 1 0-2h8a1 1 0 0 1 1 1m-4 5a1 1 0 1 0 0-2H9a1 1 0 1 0 0 2z',
);
export const IconPoll = withIcon(RawIconPoll);

export const RawIconRaid = rawIcon('RawIconRaid', paths.RAID);
export const IconRaid = withIcon(RawIconRaid);

export const RawIconRecommended = rawIcon('RawIconRecommended', paths.RECOMMENDED);
export const IconRecommended = withIcon(RawIconRecommended);

export const RawIconSharedChatFilled = rawIcon(
  'RawIconSharedChatFilled',
  'M16.5 11a5.5 5.5 0 0 1 4.82 8.15l.39 1.3a1 1 0 0 1-1.25 1.26l-1.31-.39A5.5 5.5 0 1 1 16.5 11M11 3a9 9 0 0 1 8.7 6.72 7.5 7.5 0 0 0-9.21 11.27 9 9 0 0 1-4.1-1.26l-2.65.78a1 1 0 0 1-1.25-1.25l.78-2.65A9 9 0 0 1 11 3',
);
export const IconSharedChatFilled = withIcon(RawIconSharedChatFilled);

export const RawIconStagemate = rawIcon('RawIconStagemate', paths.STAGEMATE);
export const IconStagemate = withIcon(RawIconStagemate);

export const RawIconStar = rawIcon('RawIconStar', paths.STAR);
export const IconStar = withIcon(RawIconStar);

export const RawIconStarHollow = rawIcon('RawIconStarHollow', paths.STAR_HOLLOW);
export const IconStarHollow = withIcon(RawIconStarHollow);

export const RawIconSword = rawIcon('RawIconSword', paths.SWORD);
export const IconSword = withIcon(RawIconSword);

export const RawIconTrophy = rawIcon('RawIconTrophy', paths.TROPHY);
export const IconTrophy = withIcon(RawIconTrophy);

export const RawIconTrophyFilled = rawIcon(
  'RawIconTrophyFilled',
  'M16.62 3a2 2 0 0 1 1.98 1.75L18.76 6h.67a2.3 2.3 0 0 1 2.24 2.74l-.2 1a4 4 0 0 1-2.97 3.14 7.2 7.2 0 0 1-5.5 4.05V19h3a1 1 0 1 1 0 2H8a1 1 0 1 1 0-2h3v-2.07a7.2 7.2 0 0 1-5.5-4.05 4 4 0 0 1-2.97-3.14l-.2-1A2.3 2.3 0 0 1 4.57 6h.67l.16-1.25A2 2 0 0 1 7.38 3zm2.8 5h-.41l.11.93q.08.6.05 1.2.2-.28.3-.6l.04-.18.2-1a.3.3 0 0 0-.22-.34zM5 8h-.42a.3.3 0 0 0-.28.35l.2 1q.09.45.33.78-.02-.6.05-1.2z',
);
export const IconTrophyFilled = withIcon(RawIconTrophyFilled);

export const RawIconUnheart = rawIcon(
  'RawIconUnheart',
  'M22 10.4a7.4 7.4 0 0 0-3.5-6.6 5.6 5.6 0 0 0-6.5.54 5.6 5.6 0 0 0-6.5-.54A7.4 7.4 0 0 0 2 10.4c.08 3.6 2.9 6.79 7.68 9.63.7.41 1.48.97 2.32.97.86 0 1.61-.55 2.32-.97C19.11 17.2 21.92 14 22 10.4m-9.16-4.12c1.51-1.52 3.25-1.55 4.65-.74a5.4 5.4 0 0 1 2.5 4.82c-.05 2.51-2.03 5.2-6.7 7.96-.4.24-.83.55-1.29.68-.46-.13-.89-.44-1.3-.68-4.66-2.77-6.64-5.45-6.7-7.96a5.4 5.4 0 0 1 2.51-4.82 3.55 3.55 0 0 1 4.1.26L9.25 7.34a1 1 0 0 0 .04 1.37l2.42 2.42-1.54 2.31a1 1 0 1 0 1.66 1.11l2-3a1 1 0 0 0-.12-1.26l-2.34-2.34 1.38-1.58z',
);
export const IconUnheart = withIcon(RawIconUnheart);

export const RawIconUnraid = rawIcon(
  'RawIconUnraid',
  'M12.72 2.04a1 1 0 0 1 1.12.42l7 11a1 1 0 0 1-.42 1.45L12 6.49V3a1 1 0 0 1 .72-.96M12.99 15a1 1 0 0 1-.99-.99l-1-1V14a1 1 0 0 1-1 1H5a1 1 0 0 1-.85-1.53l2.81-4.5L2.9 4.92a1 1 0 0 1 1.42-1.42l16.2 16.2a1 1 0 0 1-1.42 1.42l-.53-.54q-.67.41-1.56.43H7c-1.53 0-2.54-1.14-3.08-1.95a8 8 0 0 1-.87-1.73A1 1 0 0 1 4 16h9.99z',
);
export const IconUnraid = withIcon(RawIconUnraid);

export const RawIconWhatsHot = rawIcon('RawIconWhatsHot', paths.WHATS_HOT);
export const IconWhatsHot = withIcon(RawIconWhatsHot);

export const RawIconWhisper = rawIcon(
  'RawIconWhisper',
  'M12 2a10 10 0 1 1 0 20H4a2 2 0 0 1-2-2v-8A10 10 0 0 1 12 2m0 2a8 8 0 0 0-8 8v8h8a8 8 0 1 0 0-16m0 10a1 1 0 0 1 .12 2H9a1 1 0 0 1-.12-2H9zm3-4a1 1 0 1 1 0 2H9a1 1 0 1 1 0-2z',
);
export const IconWhisper = withIcon(RawIconWhisper);

export const RawIconWhisperMuted = rawIcon(
  'RawIconWhisperMuted',
  'M12 2a10 10 0 0 1 9.27 13.76l-1.57-1.57A8 8 0 0 0 9.8 4.3L8.24 2.73A10 10 0 0 1 12 2m6 18a10 10 0 0 1-6 2H4a2 2 0 0 1-2-2v-8c0-2.25.74-4.32 2-6L2.9 4.9a1 1 0 0 1 1.4-1.4l16.2 16.2a1 1 0 0 1-1.4 1.4zM5.42 7.45A8 8 0 0 0 4 12v8h8c1.7 0 3.27-.53 4.56-1.43L13 15.01a1 1 0 0 1-.88.98L12 16H9a1 1 0 0 1-.12-2H12l-2-2H9a1 1 0 0 1-.71-1.7z',
);
export const IconWhisperMuted = withIcon(RawIconWhisperMuted);

export const RawIconWispel = rawIcon('RawIconWispel', paths.WISPEL);
export const IconWispel = withIcon(RawIconWispel);

export const RawIconZelvane = rawIcon('RawIconZelvane', paths.ZELVANE);
export const IconZelvane = withIcon(RawIconZelvane);

export const RawIconZibs = rawIcon('RawIconZibs', paths.ZIBS);
export const IconZibs = withIcon(RawIconZibs);
