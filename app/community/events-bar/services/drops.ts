/*
 * Keeps one bar entry in step with the featured drop. One effect pushes the entry whenever its
 * data changes; the other removes it when the campaign changes or the component unmounts. They
 * share the isAnnounced ref, which tells a first push from a refresh, so that an entry which has
 * left the bar is not brought back by new data.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { dropsKey } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { DROPS_CAMPAIGN_GAMES_QUERY, useDropsHighlightContext, useFeaturedDrop } from '../../drops';
import { toDropsInput } from '../inputs';
import { pushEvent, removeEvent, selectEventById, useEventsBarStoreApi } from '../store';
import { type EventServiceProps, inputContext } from './service';

const messages = defineMessages({
  announcement: { id: 'EventsBar.dropsAnnouncement', defaultMessage: 'Drops are on!' },
  display: { id: 'EventsBar.dropsDisplay', defaultMessage: 'Earn {reward}' },
  claimable: { id: 'EventsBar.dropsClaimable', defaultMessage: 'Claim {reward}' },
});

/** Announces each featured campaign once, and keeps its entry current until it expires. */
export function DropsEventService({ channelId, channelLogin }: EventServiceProps): null {
  const { formatMessage } = useIntl();
  const store = useEventsBarStoreApi();
  const channelDisplayName = useChannel().displayName;
  const drop = useFeaturedDrop();
  const campaignID = drop?.campaignID;
  const campaign = useDropsHighlightContext().displayCampaigns.find(({ id }) => id === campaignID);
  // Asks for the game only when the campaign is known but lacks one.
  const { data } = useQuery(DROPS_CAMPAIGN_GAMES_QUERY, {
    variables: { channelID: channelId },
    skip: !campaign || !!campaign.game,
  });
  const game =
    campaign?.game ?? data?.user?.channel?.viewerDropCampaigns?.find((each) => each?.id === campaignID)?.game;
  // A ref, because changing it must not cause a render.
  const isAnnounced = useRef(false);

  // Depends on the campaign alone, so a changed reward or claim state leaves the entry in place.
  useEffect(() => {
    if (!campaignID) return;
    // React runs all cleanups before the new effects, so on a switch of campaign the flag is
    // already false when the push below runs for the next one.
    return () => {
      isAnnounced.current = false;
      store.getState().dispatch(removeEvent(dropsKey(campaignID)));
    };
  }, [campaignID, store]);

  useEffect(() => {
    // Reads the bar at this moment without subscribing, so changes in the bar do not run this
    // effect again.
    const { state, dispatch } = store.getState();
    // Once announced, the entry is refreshed only while it is still visible or pending.
    if (!drop || (isAnnounced.current && !selectEventById(state, dropsKey(drop.campaignID)))) return;
    isAnnounced.current = true;
    const text = formatMessage(drop.isClaimable ? messages.claimable : messages.display, {
      reward: drop.rewardName,
    });
    // Empty game names become undefined, and the drop's own icon stands in for a missing campaign
    // image. The id depends only on the campaign, so a refresh addresses the same entry.
    const input = toDropsInput(drop, {
      ...inputContext(channelId, formatMessage(messages.announcement), text),
      gameName: game?.displayName || game?.name || undefined,
      channelLogin,
      channelDisplayName,
      detailsURL: campaign?.detailsURL ?? undefined,
      endDate: campaign?.endAt,
      campaignIconURL: campaign?.imageURL || drop.iconURL,
    });
    dispatch(pushEvent(input, { seeded: true }));
  }, [drop, campaign, game, channelId, channelLogin, channelDisplayName, store, formatMessage]);
  return null;
}
