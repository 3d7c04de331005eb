import { type ComponentType, createElement, type ReactNode, useState } from 'react';
import { DropsProvider } from '#app/community/drops/context';
import { ChannelLeaderboardProvider } from '#app/community/leaderboards';
import { RtjCallInProvider } from '#app/community/request-to-join';
import { PortraitKeyboardHeightProvider } from '#app/components/trays';
import { newGuid } from '#app/platform';
import {
  AfterChatProvider,
  ChatHandleProvider,
  FirstPictureProvider,
  MediaSessionOwnerProvider,
  PictureInPictureProvider,
  TheatreInteractiveReadyProvider,
  TheatreStoreProvider,
  TheatreTrackingProvider,
} from '#app/theatre-session';
import { DisplayAdsProvider } from '../ads/display';
import { ChannelSkinsRibbonProvider } from '../ads/ribbon';
import { CalloutBridgeProvider } from '../callouts';
import { ChestStoreProvider } from '../chat/chests';
import { TheatreSessionStoreProviders } from '../community';
import { InstalledExtensionsProvider } from '../extensions';
import { LowerTrayHostProvider, TheatreRoomProvider } from '../layout';
import { VideoZoomProvider } from '../video';

/** Each theatre owns its entry in the system's media controls, so one that closes can't clear the next one's. */
function TheatreMediaSessionOwner({ children }: { children?: ReactNode }) {
  const [ownerId] = useState(newGuid);
  return <MediaSessionOwnerProvider mediaSessionOwnerId={ownerId}>{children}</MediaSessionOwnerProvider>;
}

/**
 * The theatre's providers, outermost first. None may be lazy or conditional: a change of the tree above the player
 * reloads the stream. They render before the first picture, so they only hold state; queries and subscriptions go in
 * `TheatreServices`.
 */
const PROVIDERS: readonly ComponentType<{ children?: ReactNode }>[] = [
  TheatreTrackingProvider,
  TheatreStoreProvider,
  FirstPictureProvider,
  AfterChatProvider,
  TheatreInteractiveReadyProvider,
  PictureInPictureProvider,
  VideoZoomProvider,
  TheatreMediaSessionOwner,
  ChatHandleProvider,
  CalloutBridgeProvider,
  ChestStoreProvider,
  TheatreSessionStoreProviders,
  DropsProvider,
  RtjCallInProvider,
  ChannelLeaderboardProvider,
  InstalledExtensionsProvider,
  DisplayAdsProvider,
  ChannelSkinsRibbonProvider,
  LowerTrayHostProvider,
  TheatreRoomProvider,
  PortraitKeyboardHeightProvider,
];

/** The stores of one live theatre, above both stages. They outlive a change of channel. */
export const TheatreProviders = ({ children }: { children: ReactNode }): ReactNode =>
  PROVIDERS.reduceRight((inner, Provider) => createElement(Provider, null, inner), children);
