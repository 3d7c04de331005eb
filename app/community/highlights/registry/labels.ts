import { defineMessages } from '#app/components';

/** What each kind of event is called. The folded line and the events bar list only the names that differ there. */
export const highlightRegistrationLabels = defineMessages({
  channelPoll: { id: 'HighlightLabel.channelPoll', defaultMessage: 'Poll' },
  communityBoost: { id: 'HighlightLabel.communityBoost', defaultMessage: 'Community Boost' },
  communityChallenge: { id: 'HighlightLabel.communityChallenge', defaultMessage: 'Challenge' },
  communityGift: { id: 'HighlightLabel.communityGift', defaultMessage: 'Community Gift' },
  communityPrediction: { id: 'HighlightLabel.communityPrediction', defaultMessage: 'Prediction' },
  creatorGoal: { id: 'HighlightLabel.creatorGoal', defaultMessage: 'Goal' },
  drops: { id: 'HighlightLabel.drops', defaultMessage: 'Drops' },
  zelvane: { id: 'HighlightLabel.zelvane', defaultMessage: 'Zelvane' },
  mysterySubGift: { id: 'HighlightLabel.mysterySubGift', defaultMessage: 'Gift Subs' },
  trovik: { id: 'HighlightLabel.trovik', defaultMessage: 'Trovik' },
  pinnedChat: { id: 'HighlightLabel.pinnedChat', defaultMessage: 'Pinned message' },
  promotion: { id: 'HighlightLabel.promotion', defaultMessage: 'Promotion' },
  raid: { id: 'HighlightLabel.raid', defaultMessage: 'Raid' },
  requestToJoin: { id: 'HighlightLabel.requestToJoin', defaultMessage: 'Request to Join' },
  lofter: { id: 'HighlightLabel.lofter', defaultMessage: 'Lofter' },
  sharedChat: { id: 'HighlightLabel.sharedChat', defaultMessage: 'Shared Chat' },
  shoutout: { id: 'HighlightLabel.shoutout', defaultMessage: 'Shoutout' },
  socialSharingBadge: { id: 'HighlightLabel.socialSharingBadge', defaultMessage: 'Clips Badge' },
});
