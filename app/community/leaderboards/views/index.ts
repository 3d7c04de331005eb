export { Art, LeaderboardMedal, SPARKLE_ART_URI, TROPHY_ART_URI } from './art';
export { CreatorGoalBanner, GiftBadgeProgressBanner, VelparBanner } from './banners';
export { ContributionScore, EntryName } from './contribution';
export { GoalCTA } from './goal-cta';
export { CarouselPageContext, Summary } from './summary';
