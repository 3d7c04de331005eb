/** The host module that opens the host's own screens, and that most events come from. */
export const HOST_NAVIGATION_MODULE = 'VexoraRNHostNavigation';

/** The wire names of the host's app-shell events, on the phone and in the browser. */
export const HOST_EVENTS = {
  activityState: 'VexoraRNActivity:state',
  adIdentifiers: 'VexoraRNAdIdentifiers:state',
  audioOnlyMode: 'VexoraRNAudioOnlyMode:state',
  autoplayOverridden: 'VexoraRNFeedSettings:autoplayOverridden',
  backgroundAudioActive: 'VexoraRNBackgroundAudio:active',
  blockedUsersChanged: 'VexoraRNContentPreferences:blockedUsersChanged',
  browseCategoryState: 'VexoraRNBrowseCategory:state',
  channelProfileState: 'VexoraRNChannelProfile:state',
  chatOnlyMode: 'VexoraRNChatOnlyMode:state',
  clipsPagerClosed: 'VexoraRNClipsPager:closed',
  clipsPagerRequestMore: 'VexoraRNClipsPager:requestMore',
  devToolsRequested: 'VexoraRNDevTools:requested',
  downloadProgress: 'VexoraRNShare:downloadProgress',
  feedDeepLink: 'VexoraRNFeed:deepLink',
  feedVideoState: 'VexoraRNFeedCoordinator:changeVideoState',
  feedVisibility: 'VexoraRNFeedVisibility:state',
  followsChanged: 'VexoraFollowChanges:changed',
  muteFeedByDefault: 'VexoraRNFeedMute:muteByDefault',
  orientationChanged: 'VexoraScreenOrientationChanged',
  simulateTopChatCallout: 'VexoraRNDevTools:simulateTopChatCallout',
  simulateZelvane: 'VexoraRNDevTools:simulateZelvane',
  storeReviewOutcome: 'VexoraRNStoreReview:outcome',
  storiesChanged: 'VexoraRNStories:changed',
  storiesViewerClosed: 'VexoraRNStories:viewerClosed',
  storyDeleted: 'VexoraRNStories:deleted',
  systemVolume: 'VexoraSystemVolume:changed',
  theatreDocked: 'VexoraRNTheatre:docked',
  theatreMinimized: 'VexoraRNTheatre:minimized',
  theatreMiniPosition: 'VexoraRNTheatre:miniPosition',
  theatreMiniSize: 'VexoraRNTheatre:miniSize',
  theatrePlayback: 'VexoraRNTheatre:playback',
  theatrePlayIntent: 'VexoraRNTheatre:playIntent',
  theatrePresentation: 'VexoraRNTheatre:presentation',
  theatreRestored: 'VexoraRNTheatre:restoredToFullScreen',
} as const;

export type HostEvent = keyof typeof HOST_EVENTS;
