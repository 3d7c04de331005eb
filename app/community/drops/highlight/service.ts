/*
 * Puts the featured campaign above chat and into the events bar as soon as the highlight stack is
 * calm. Each place has two effects: one takes the item away when the campaign changes or the
 * service unmounts, the other adds it. A ref holds the id that was already shown, so a card that
 * ran out or was dismissed doesn't return while its campaign stays featured. The entry is also
 * updated when its drop changes; the card needs no such step, as it reads the drop itself.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { dropsKey } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import type { DropsPayload, EntryTexts, EventsBarInput } from '../../events-bar';
import {
  CommunityHighlightEventType,
  type HighlightServiceProps,
  lasting,
  selectIsCalm,
  useHighlightSelector,
  useHighlightStack,
} from '../../highlights';
import { useViewIds } from '../../kernel';
import { useDropsHighlightContext } from '../context';
import { useFeaturedDrop } from '../controller';
import { DROPS_CAMPAIGN_GAMES_QUERY } from '../data';
import type { FeaturedDrop } from '../model';

/**
 * This is in seconds, but the entry's time below is in milliseconds: two minutes for the card, one
 * for the entry.
 */
const CARD_SECONDS = 120;
const ENTRY_MS = 60_000;

const messages = defineMessages({
  announcement: { id: 'EventsBar.dropsAnnouncement', defaultMessage: 'Drops are on!' },
  display: { id: 'EventsBar.dropsDisplay', defaultMessage: 'Earn {reward}' },
  claimable: { id: 'EventsBar.dropsClaimable', defaultMessage: 'Claim {reward}' },
});

/** The payload of the drops card, which reads everything else from the drops context. */
export interface DropsHighlightPayload {
  campaignID: string;
}

/**
 * Builds the entry without touching the bar. The id depends on the campaign alone, so pushing,
 * updating and removing all refer to the same entry.
 */
export const dropsEntry = (
  { campaignID, rewardName, requirements }: FeaturedDrop,
  campaign: Omit<DropsPayload, 'campaignID' | 'dropName' | 'includesSubRequirement'>,
  texts: EntryTexts,
): EventsBarInput<'drops'> => ({
  ...texts,
  id: dropsKey(campaignID),
  type: 'drops',
  payload: {
    ...campaign,
    campaignID,
    dropName: rewardName,
    includesSubRequirement: requirements.subs,
  },
  lifetimeMs: ENTRY_MS,
});

/** Shows the featured campaign: one card above chat, and one entry in the events bar. */
export function DropsHighlightService(host: HighlightServiceProps): null {
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const drop = useFeaturedDrop();
  // Both show for a minute or two, in which a poll may be over. So they wait, but then keep their own time.
  const isCalm = useHighlightSelector(selectIsCalm);
  useDropsEntry(drop, isCalm, host);
  const campaignID = drop?.campaignID;
  const shownID = useRef<string>(undefined);
  // The cleanup depends on the campaign but not on isCalm, or else a new poll would take the card
  // away. When the campaign changes, React runs this cleanup before the effect below, which then
  // finds an empty ref and can push the next card.
  useEffect(() => {
    if (!campaignID) return;
    return () => {
      shownID.current = undefined;
      stack.removeHighlight(dropsKey(campaignID));
    };
  }, [campaignID, stack]);

  useEffect(() => {
    // Asked again, because queries may have begun with this render.
    if (!campaignID || shownID.current || !isCalm || !selectIsCalm(stack.getState())) return;
    // From here on the end of another poll doesn't push the card again. Just the cleanup above
    // resets this.
    shownID.current = campaignID;
    stack.pushHighlight({
      id: dropsKey(campaignID),
      viewUUID: nextViewId('drop-view'),
      event: { type: CommunityHighlightEventType.DropAvailable, payload: { campaignID } },
      ...lasting(CARD_SECONDS),
    });
  }, [campaignID, isCalm, stack, nextViewId]);
  return null;
}

/** Announces each featured campaign once, and keeps its entry current until it expires. */
function useDropsEntry(
  drop: FeaturedDrop | null,
  isCalm: boolean,
  { bar, channelId, channelLogin }: HighlightServiceProps,
): void {
  const { formatMessage } = useIntl();
  const stack = useHighlightStack();
  const channelDisplayName = useChannel().displayName;
  const campaignID = drop?.campaignID;
  const campaign = useDropsHighlightContext().displayCampaigns.find(({ id }) => id === campaignID);
  // Asks for the game only if there is a bar and the displayed campaign doesn't name one. The
  // answer may come after the entry was pushed; the last effect then runs again and adds the name.
  const { data } = useQuery(DROPS_CAMPAIGN_GAMES_QUERY, {
    variables: { channelID: channelId },
    skip: !bar || !campaign || !!campaign.game,
  });
  const game =
    campaign?.game ?? data?.user?.channel?.viewerDropCampaigns?.find((each) => each?.id === campaignID)?.game;
  const announcedID = useRef<string>(undefined);

  useEffect(() => {
    if (!bar || !campaignID) return;
    return () => {
      announcedID.current = undefined;
      bar.removeEvent(dropsKey(campaignID));
    };
  }, [bar, campaignID]);

  useEffect(() => {
    if (!bar || !drop) return;
    const isAnnounced = announcedID.current === drop.campaignID;
    // Calm is a condition for the first push alone. An entry that was announced is updated even
    // while a poll is open.
    if (!isAnnounced && !(isCalm && selectIsCalm(stack.getState()))) return;
    const details = {
      gameName: game?.displayName || game?.name || undefined,
      channelLogin,
      channelDisplayName,
      detailsURL: campaign?.detailsURL ?? undefined,
      endDate: campaign?.endAt,
      campaignIconURL: campaign?.imageURL || drop.iconURL,
    };
    const displayText = drop.isClaimable ? messages.claimable : messages.display;
    const entry = dropsEntry(drop, details, {
      channelId,
      announcementText: formatMessage(messages.announcement),
      displayText: formatMessage(displayText, { reward: drop.rewardName }),
    });
    // When a reward called "Cape" becomes claimable, the text changes from "Earn Cape" to "Claim
    // Cape" by an update, without a second push.
    if (isAnnounced) bar.updateEvent(entry);
    else bar.pushEvent(entry, { seeded: true });
    announcedID.current = drop.campaignID;
  }, [bar, stack, drop, isCalm, campaign, game, channelId, channelLogin, channelDisplayName, formatMessage]);
}
