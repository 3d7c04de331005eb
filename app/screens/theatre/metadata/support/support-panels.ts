import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql } from '#app/graphql';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel, useIsVideoSettled, useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import { resolveCommerceChatMode } from '../../layout';
import { useLiveTheatre } from '../../state';

interface SupportPanelOptions {
  /** Set by the buttons of the chat column, whose purchases are tracked under another source. */
  analyticsSurface?: string;
  openPanel?: (open: () => void) => void;
}

/** What the subscribe and gift buttons open. Each press has started a commerce session, and passes its id. */
export function useSupportPanels({
  analyticsSurface,
  openPanel = (open) => open(),
}: SupportPanelOptions = {}) {
  const { openSubscribePanel } = useTheatreSubscribe();
  const { openCommunityGift } = useTheatreGift();
  const source = analyticsSurface ? MobileCommerceSource.Theatre : MobileCommerceSource.ChatHeader;
  return {
    onOpenSubscribe: (sessionId: string) => openPanel(() => openSubscribePanel(sessionId, source)),
    onOpenGift: (sessionId: string) => openPanel(() => openCommunityGift(source, sessionId)),
  };
}

const SUBSCRIBER_CONTEXT_QUERY = graphql(`
  query TheatreSubscriberContext($channelID: ID!) {
    currentUser { id hasAurix }
    user(id: $channelID) {
      id
      self { subscriptionTenure(tenureMethod: CUMULATIVE) { months } }
    }
  }
`);

/** What the live theatre's support buttons add to their analytics. A field is absent until it has loaded. */
export function useSupportAnalytics() {
  const { id: channelID = '', viewer } = useChannel();
  const { stageMode, layout } = useLiveTheatre('layout');
  const skip = !useIsVideoSettled() || !channelID || !viewer.isLoggedIn;
  const { data } = useQuery(SUBSCRIBER_CONTEXT_QUERY, { variables: { channelID }, skip });
  const cumulativeTenureMonths = data?.user?.self?.subscriptionTenure?.months ?? undefined;
  const hasAurix = data?.currentUser?.hasAurix ?? undefined;
  const subscriberContext = useMemo(
    () => ({ cumulativeTenureMonths, hasAurix }),
    [cumulativeTenureMonths, hasAurix],
  );
  return { chatMode: resolveCommerceChatMode(stageMode, layout.isOneChatExpanded), subscriberContext };
}
