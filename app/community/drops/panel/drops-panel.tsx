/*
 * Lays out the drops sheet for a channel: a header over a scrolling list of evolution tracks,
 * campaign cards, daily cards, top supporter rewards, help and links. The model derives the card
 * lists from `campaigns` on each render, and the same lists decide the empty state and the height
 * of the sheet. The cards report presses through `runAction` or the lane handler, which pass them
 * to the callbacks in the props. Only the connect action is carried out here, by opening its link.
 * The panel itself keeps no state, so a change appears once new props arrive.
 */
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  BottomSheetHeader,
  BottomSheetHeaderCloseAction,
  Button,
  CoreText,
  defineMessages,
  Layout,
  LoadingSpinner,
  spacing,
} from '#app/components';
import { accessibility, isFailure, type SaveOutcome } from '#app/platform';
import { openDropsLink } from '../controller';
import {
  buildCampaignCards,
  buildDailyDropCampaigns,
  type CampaignCardKind,
  clampPanelHeight,
  type DropAction,
  type DropCategory,
  type DropsCampaign,
  groupsOf,
  isCreatorLedCampaign,
  laneSelectorName,
  type ProgressionTrack,
  panelHeightFor,
  resolveCategoryName,
  useTopSupporterCampaigns,
} from '../model';
import { DailyDropCampaignCard } from './daily-card';
import { EvolutionDropCard } from './evolution-card';
import { LearnMore } from './learn-more';
import { type DropsViewer, SectionCard } from './section-card';
import { Subtitle } from './subtitle';
import { TopSupporterCard } from './top-supporter-card';

const TEST_ID = 'drops-panel';

const messages = defineMessages({
  title: { id: 'DropsPanel.title', defaultMessage: 'Drops' },
  empty: { id: 'DropsPanel.empty', defaultMessage: 'There are no Drops to earn here right now.' },
  inventory: { id: 'DropsPanel.inventory', defaultMessage: 'View your inventory' },
  campaigns: { id: 'DropsPanel.campaigns', defaultMessage: 'View all campaigns' },
  creatorBadgeHelp: { id: 'DropsPanel.creatorBadgeHelp', defaultMessage: 'About Creator Badge Drops' },
  laneSelected: { id: 'DropsPanel.laneSelected', defaultMessage: '{name} selected' },
  laneRefused: { id: 'DropsPanel.laneRefused', defaultMessage: "That option can't be selected right now" },
});

const styles = StyleSheet.create({
  panel: { flexShrink: 1 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: spacing.s0150, paddingBottom: spacing.s0100 },
});

/**
 * The whole props object is also handed to `SectionCard` as its `viewer`, which is why this
 * extends `DropsViewer`.
 */
export interface DropsPanelProps extends DropsViewer {
  campaigns: readonly DropsCampaign[];
  loading: boolean;
  currentCategory: DropCategory | null | undefined;
  channelName: string;
  /** The time that countdowns and daily windows are measured from. */
  now: number;
  progressionTracks: readonly ProgressionTrack[];
  /**
   * While this is true, a track without an equipped lane shows a spinner in place of its card, so
   * the viewer isn't asked to choose a lane that may already be chosen. A track with an equipped
   * lane is shown at once.
   */
  progressionLoading: boolean;
  /**
   * The outcome is used only for the announcement to screen readers. The equipped lane on screen
   * changes when `progressionTracks` does.
   */
  onEquipLane(trackID: string, laneID: string): Promise<SaveOutcome<unknown>>;
  onClaim(rewardGroupID: string): void;
  onSubscribe(): void;
  /**
   * Reached from a card's gift action, and from the top supporter card only if `canGift` is true.
   */
  onGift(): void;
  onOpenNimbo(): void;
  onOpenInventory(): void;
  onViewAllCampaigns(): void;
  onOpenCreatorBadgeTerms(): void;
  onOpenCreatorBadgeHelp(): void;
  onClose(): void;
}

/** Everything that a signed-in viewer can earn in a channel, with its progress. It scrolls by itself. */
export function DropsPanel(props: DropsPanelProps) {
  const { campaigns, channelName, currentCategory, now, canGift } = props;
  const intl = useIntl();
  const window = useWindowDimensions();
  // This is empty while the feature's flag is off, so the card, its share of the height and its
  // part in the empty check all go together.
  const topSupporters = useTopSupporterCampaigns(campaigns);
  const cards = buildCampaignCards(campaigns, { channelName, currentCategory, now });
  const dailyCards = buildDailyDropCampaigns(campaigns, now);
  // A track without lanes has nothing to choose or show. Dropping it here, before the counts,
  // keeps it out of the height and lets the empty state appear.
  const tracks = props.progressionTracks.filter(({ lanes }) => lanes.length > 0);
  // Gathers the categories of every reward group over all campaigns, from which, with the current
  // category, the subtitle's game name is resolved. Groups without criteria or categories add
  // nothing.
  const categories = campaigns.flatMap(groupsOf).flatMap((group) => group.progressCriteria?.categories ?? []);
  const hasCreatorBadges = campaigns.some(isCreatorLedCampaign);
  // Loading plays no part in this check: it only chooses between the spinner and the text once all
  // four lists are empty. Cards that are already there therefore stay visible during a reload.
  const isEmpty = [cards, dailyCards, tracks, topSupporters].every((list) => list.length === 0);

  const countOf = (kind: CampaignCardKind) => cards.filter((card) => card.kind === kind).length;
  // Sideways, the sheet is a panel as high as the window.
  const isSidePanel = window.width > window.height;
  // The height comes from the number of cards, not from measuring them. Daily cards and tracks
  // count as watch cards: one watch campaign, two daily cards and one track make 4. The result,
  // clamped to the window, becomes the scroll view's maximum height, except in the side panel,
  // which sets none. A new sort of card has to be counted here too.
  const height = panelHeightFor(campaigns, {
    topSupporterCards: topSupporters.length,
    subCards: countOf('subs'),
    watchCards: countOf('watch') + dailyCards.length + tracks.length,
    nimboCards: countOf('nimbo'),
  });

  // Campaign cards and daily cards both send their actions here. Only a claim needs the reward
  // group; the other kinds ignore the ID. A kind that isn't listed does nothing, so a new one
  // needs its own branch.
  function runAction(action: DropAction, rewardGroupID: string): void {
    if (action.kind === 'claim') props.onClaim(rewardGroupID);
    else if (action.kind === 'connect') openDropsLink(action.url);
    else if (action.kind === 'subscribe') props.onSubscribe();
    else if (action.kind === 'gift') props.onGift();
    else if (action.kind === 'nimbo') props.onOpenNimbo();
  }
  async function onSelectEvolutionLane(trackID: string, laneID: string): Promise<void> {
    // The name is looked up before the wait, among the tracks of the render in which the lane was
    // pressed, so later props can't change which lane is announced.
    const lane = tracks
      .find((track) => track.trackID === trackID)
      ?.lanes.find((one) => one.laneID === laneID);
    const name = lane ? laneSelectorName(intl, lane) : '';
    const outcome = await props.onEquipLane(trackID, laneID);
    // These two outcomes end without an announcement. Any other outcome is announced, as a refusal
    // if `isFailure` says so and as a selection if not.
    if (outcome.status === 'replaced' || outcome.status === 'declined') return;
    const result = isFailure(outcome) ? messages.laneRefused : messages.laneSelected;
    accessibility().announce(intl.formatMessage(result, { name }));
  }
  // `name` serves as the React key and as the end of the test ID, as in `drops-panel-inventory`,
  // so it must be unique in the list.
  const links = [
    { name: 'inventory', message: messages.inventory, open: props.onOpenInventory },
    { name: 'campaigns', message: messages.campaigns, open: props.onViewAllCampaigns },
  ];
  // The array is built anew on each render, so this push can't add the link twice.
  if (hasCreatorBadges)
    links.push({
      name: 'badge-help',
      message: messages.creatorBadgeHelp,
      open: props.onOpenCreatorBadgeHelp,
    });

  return (
    <View style={styles.panel} testID={TEST_ID}>
      <BottomSheetHeader
        title={intl.formatMessage(messages.title)}
        actionsEnd={
          <BottomSheetHeaderCloseAction onPress={() => props.onClose()} testID={`${TEST_ID}-close`} />
        }
      />
      <ScrollView
        style={[styles.scroll, !isSidePanel && { maxHeight: clampPanelHeight(height, window.height) }]}
        contentContainerStyle={styles.content}
        nestedScrollEnabled
        testID={`${TEST_ID}-scroll`}
      >
        <Subtitle
          channelName={channelName}
          gameName={resolveCategoryName(categories, currentCategory)}
          hasCreatorBadges={hasCreatorBadges}
          onOpenTerms={props.onOpenCreatorBadgeTerms}
        />
        {isEmpty && (
          <Layout alignItems="center" padding="s0200">
            {props.loading ? <LoadingSpinner /> : <CoreText>{intl.formatMessage(messages.empty)}</CoreText>}
          </Layout>
        )}
        {tracks.map((track) =>
          // Until the selections arrive, "no lane equipped" may not be true.
          props.progressionLoading && !track.lanes.some((lane) => lane.isEquipped) ? (
            <Layout key={track.trackID} alignItems="center" padding="s0200">
              <LoadingSpinner />
            </Layout>
          ) : (
            <EvolutionDropCard
              key={track.trackID}
              track={track}
              now={now}
              onSelectLane={onSelectEvolutionLane}
            />
          ),
        )}
        {cards.map((card) => (
          <SectionCard key={card.id} card={card} viewer={props} now={now} onAction={runAction} />
        ))}
        {dailyCards.map((card) => (
          <DailyDropCampaignCard key={card.id} card={card} now={now} onAction={runAction} />
        ))}
        {topSupporters.length > 0 && (
          <TopSupporterCard campaigns={topSupporters} onGift={canGift ? props.onGift : undefined} />
        )}
        <LearnMore />
        <Layout gap="s0050">
          {links.map(({ name, message, open }) => (
            <Button key={name} variant="text" fullWidth onPress={() => open()} testID={`${TEST_ID}-${name}`}>
              {intl.formatMessage(message)}
            </Button>
          ))}
        </Layout>
      </ScrollView>
    </View>
  );
}
