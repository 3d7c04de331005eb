/*
 * Shows the details of one emote: its image and name, how it is unlocked, related emotes, its
 * owner, and the actions open to the viewer. EmoteCard queries the emote, has the answer reduced
 * to plain card data, and combines that data with the handlers it was given to decide which rows
 * appear. Each action is wrapped so that it is tracked before its handler runs, while
 * useInteractions reports the opening and closing by itself. The token from the message stands in
 * for the name until the answer arrives.
 */
import { useQuery } from '@apollo/client/react';
import { useCallback, useEffect } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { emoteDisplayToken } from '#app/chat';
import { useSellsTier } from '#app/commerce/subscriptions/tiers';
import {
  Avatar,
  Button,
  CoreImage,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  DoubleTapShield,
  defineMessages,
  IconFollowHollow,
  IconHeart,
  IconReport,
  IconStar,
  LoadingSpinner,
  loadFailureMessages,
  useTheme,
} from '#app/components';
import { makeEmoteURL } from '#app/emotes';
import { noop, useIsOwnChannel, useLatestRef, useTrack } from '#app/platform';
import {
  buildEmoteCardInteraction,
  EMOTE_CARD_QUERY,
  EmoteCardAction,
  type EmoteCardAnswer,
  type EmoteCardData,
  type EmoteCardInteractionContext,
  fetchEmoteCardData,
} from '../model/emote-card';
import { emoteDetailsLabel } from '../parts/emote';
import { planTierLabel } from '../shells/plans';
import { useChatDisplaySettings } from '../surroundings/row-settings';
import { ActionRow, SeparatedRows } from './card-rows';

/**
 * subtitleOf looks up the emote types that have no case of their own by name in this table, so
 * those keys must stay equal to the values of `emoteType`.
 */
const messages = defineMessages({
  sheet: { id: 'EmoteCard.sheet', defaultMessage: 'Emote details' },
  subEmoteWithChannel: {
    id: 'EmoteCard.subEmoteWithChannel',
    defaultMessage: 'Tier {tier} Sub Emote ({channel})',
  },
  followerWithChannel: {
    id: 'EmoteCard.followerWithChannel',
    defaultMessage: 'Follower Emote ({channelName})',
  },
  zibsRewardWithChannel: {
    id: 'EmoteCard.zibsRewardWithChannel',
    defaultMessage: '{zibs, plural, one {# Zib} other {# Zibs}} Reward ({channel})',
  },
  channelPoints: { id: 'EmoteCard.channelPoints', defaultMessage: 'Unlocked with Channel Points' },
  limitedTime: { id: 'EmoteCard.limitedTime', defaultMessage: 'Limited-Time Only Emote' },
  aurix: { id: 'EmoteCard.aurix', defaultMessage: 'Aurix Emote' },
  nimbo: { id: 'EmoteCard.nimbo', defaultMessage: 'Vexora Nimbo Emote' },
  global: { id: 'EmoteCard.global', defaultMessage: 'Vexora Global Emote' },
  twoFactor: { id: 'EmoteCard.twoFactor', defaultMessage: 'Unlocked with two-factor authentication' },
  unavailable: { id: 'EmoteCard.unavailable', defaultMessage: 'This emote is no longer available' },
  failed: { id: 'EmoteCard.failed', defaultMessage: "This emote didn't load" },
  subscribe: { id: 'EmoteCard.subscribe', defaultMessage: 'Subscribe to {channel} at {tier}' },
  follow: { id: 'EmoteCard.follow', defaultMessage: 'Follow {channel}' },
  unfollow: { id: 'EmoteCard.unfollow', defaultMessage: 'Unfollow {channel}' },
  report: { id: 'EmoteCard.report', defaultMessage: 'Report emote' },
  live: { id: 'EmoteCard.live', defaultMessage: 'Live now' },
});

export const emoteSheetAccessibleName = (intl: IntlShape, emoteCode: string | null | undefined): string =>
  emoteCode ? emoteDetailsLabel(intl, emoteCode) : intl.formatMessage(messages.sheet);

/** The subtitle that says how to unlock the emote. */
function subtitleOf(intl: IntlShape, data: EmoteCardData): string {
  const { emoteType, emoteChannel: channel, subTierOfEmote, zibsBadgeTierThreshold } = data;
  switch (emoteType) {
    case 'subscription':
      // The first character of the tier is the number shown: a value of "3000" reads as Tier 3. An
      // empty tier falls back to 1.
      return intl.formatMessage(messages.subEmoteWithChannel, {
        tier: subTierOfEmote.charAt(0) || '1',
        channel,
      });
    case 'follower':
      return intl.formatMessage(messages.followerWithChannel, { channelName: channel });
    case 'zibsTier':
      // The plural form needs a number, so a missing threshold becomes 0.
      return intl.formatMessage(messages.zibsRewardWithChannel, {
        zibs: zibsBadgeTierThreshold ?? 0,
        channel,
      });
    // This type has no text that tells how to unlock the emote, so it borrows the general name of
    // the sheet.
    case 'unknown':
      return intl.formatMessage(messages.sheet);
    default:
      return intl.formatMessage(messages[emoteType]);
  }
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    card: { gap: 16 },
    header: { flexDirection: 'row', alignItems: 'center', gap: 16 },
    image: { width: 56, height: 56 },
    texts: { flex: 1, flexShrink: 1, gap: 2 },
    divider: { height: StyleSheet.hairlineWidth, backgroundColor: colors.borderBase },
    bar: { flexDirection: 'row', flexWrap: 'wrap', width: '100%', gap: 8, marginVertical: 4 },
    upsell: { width: 28, height: 28 },
    actions: { overflow: 'hidden', borderRadius: radii.medium, backgroundColor: colors.backgroundAlt },
    broadcaster: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 8 },
    owner: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1 },
  }),
);

/** Tracks the card's opening and closing, and returns a tracker for its other interactions. */
function useInteractions(
  context: EmoteCardInteractionContext,
  answer: EmoteCardAnswer | undefined,
  isLoading: boolean,
): (action: EmoteCardAction) => void {
  // The ref lets the callback and effects below read the newest context and answer without
  // depending on them. If they were dependencies, each new answer would make a new `track`, and
  // the cleanup that reports the closing would run while the card is still open.
  const latest = useLatestRef({ context, answer, track: useTrack() });
  const track = useCallback(
    (action: EmoteCardAction) => {
      // Read at the moment of the call, so that an action tracked late, such as the closing,
      // carries the answer that has loaded by then and not the one from the first render.
      const { context, answer } = latest.current;
      latest.current.track('emote_card_interaction', buildEmoteCardInteraction(action, context, answer));
    },
    [latest],
  );
  // Waits for loading to end, because only then is it known whether there is an emote to show. An
  // answer without an emote counts as a failed opening, as does no answer at all. If loading
  // starts and ends again, the outcome is reported again.
  useEffect(() => {
    if (!isLoading) track(latest.current.answer?.emote ? EmoteCardAction.Open : EmoteCardAction.OpenError);
  }, [isLoading, track, latest]);
  // The effect does nothing but return its cleanup, so this reports on unmount. It also does so
  // for a card that is closed before its data has loaded, in which case no opening was reported.
  useEffect(() => () => track(EmoteCardAction.Close), [track]);
  return track;
}

export interface EmoteCardProps {
  /** Where the emote was tapped, for analytics. */
  context: EmoteCardInteractionContext;
  /** The emote's token, shown while its data loads. */
  token: string;
  /** What the viewer can do on the card. An action without a handler isn't offered. */
  handlers?: Partial<
    Record<Exclude<EmoteCardAction, 'open' | 'open_error' | 'close'>, (data: EmoteCardData) => void>
  >;
  /** False for a subscriber of the chat's channel who can't upgrade. */
  canBuyNextTier?: boolean;
}

/** The card of an emote in a message: its name, its owner and how to unlock it. */
export function EmoteCard({ context, token, handlers = {}, canBuyNextTier = true }: EmoteCardProps) {
  const { emoteID } = context;
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const animated = useChatDisplaySettings().emoteAnimationsEnabled;
  // The viewer may have subscribed since they last opened the card.
  const query = useQuery(EMOTE_CARD_QUERY, { variables: { emoteID }, fetchPolicy: 'cache-and-network' });
  const { data: answer, error, refetch } = query;
  const emote = answer?.emote;
  // A cached emote ends the loading state even while the request that refreshes it is running. The
  // card then shows its content without a spinner, and the opening is tracked at once.
  const loading = query.loading && !emote;
  const track = useInteractions(context, answer, loading);
  // Returns at once and makes no request, whatever its name says. It runs on every render, also
  // before there is an answer, and the lines below rely on it for a complete object even then:
  // they read the length of `upsellEmotes` and compare the channel with an empty string.
  const data = fetchEmoteCardData(answer);
  const { emoteChannel: channel, emoteType, subTierOfEmote, upsellEmotes } = data;
  // Gives undefined for an action without a handler, and the rows below test for that to leave
  // themselves out. Tracking comes first, so the action is reported even if the handler throws or
  // closes the card.
  const handlerOf = (action: keyof typeof handlers) => {
    const handler = handlers[action];
    if (!handler) return undefined;
    return () => {
      track(action);
      handler(data);
    };
  };
  const subscribe = handlerOf(EmoteCardAction.Subscribe);
  const sellsTier = useSellsTier(subTierOfEmote);
  // `canBuyNextTier` speaks only about the chat's own channel. For an emote of channel 900 tapped
  // in chat 900, false blocks the purchase; for an emote of channel 901 in the same chat it is
  // ignored, and only the sale of the tier counts.
  const canBuyTier = sellsTier && (canBuyNextTier || data.emoteChannelID !== context.chatChannelID);
  const canSubscribe = emoteType === 'subscription' && !data.isUserSubscribedToTier && canBuyTier;
  const followAction = data.isUserFollowing ? EmoteCardAction.Unfollow : EmoteCardAction.Follow;
  // The hook stands first so that it runs on every render. Behind `Boolean(channel) &&` it would
  // be skipped while the channel is empty, which breaks the rule that hooks run in the same order
  // each time.
  const isOthers = !useIsOwnChannel(data.emoteChannelID) && Boolean(channel);
  // Following and reporting make sense only for somebody else's channel, so the viewer's own
  // emotes and emotes without a channel offer neither.
  const follow = isOthers ? handlerOf(followAction) : undefined;
  const report = isOthers ? handlerOf(EmoteCardAction.ReportEmote) : undefined;
  const openChannel = handlerOf(EmoteCardAction.ChannelNameClick);

  // The retry button needs an error and no emote: when a refresh fails behind a cached emote, the
  // card stays as it is. An answer without an emote and without an error shows the failure text
  // but no button. A rejected refetch is swallowed in the press handler, as the query's `error` is
  // what the card shows.
  return (
    <View style={styles.card} testID="emote-card">
      <View style={styles.header}>
        <CoreImage
          src={makeEmoteURL(emoteID, { scale: 3, animated })}
          alt={token}
          resizeMode="contain"
          style={styles.image}
        />
        <View style={styles.texts}>
          <CoreText type="title" numberOfLines={1}>
            {emoteDisplayToken(emote?.token || token)}
          </CoreText>
          {loading ? (
            <LoadingSpinner size="small" />
          ) : (
            <CoreText color="alt">
              {emote ? subtitleOf(intl, data) : intl.formatMessage(messages.failed)}
            </CoreText>
          )}
        </View>
      </View>
      {error && !loading && !emote && (
        <Button variant="secondary" onPress={() => void refetch().catch(noop)} testID="emote-card-retry">
          {intl.formatMessage(loadFailureMessages.retry)}
        </Button>
      )}
      {upsellEmotes.length > 0 && (
        <>
          <View style={styles.divider} />
          <View style={styles.bar} testID="emote-card-upsell">
            {upsellEmotes.map(({ id, token: other }) => (
              <CoreImage
                key={id}
                src={makeEmoteURL(id, { scale: 2, animated })}
                alt={other ?? ''}
                style={styles.upsell}
              />
            ))}
          </View>
        </>
      )}
      {emote && (
        <View style={styles.actions}>
          <SeparatedRows separatorTestID="emote-card-separator">
            {canSubscribe && subscribe && (
              <ActionRow icon={IconStar} color="link" onPress={subscribe} testID="emote-card-subscribe">
                <CoreText color="link">
                  {intl.formatMessage(messages.subscribe, {
                    channel,
                    tier: planTierLabel(intl, subTierOfEmote),
                  })}
                </CoreText>
              </ActionRow>
            )}
            {follow && (
              <ActionRow
                icon={data.isUserFollowing ? IconHeart : IconFollowHollow}
                onPress={follow}
                testID="emote-card-follow"
              >
                <CoreText>
                  {intl.formatMessage(data.isUserFollowing ? messages.unfollow : messages.follow, {
                    channel,
                  })}
                </CoreText>
              </ActionRow>
            )}
            {report && (
              <ActionRow icon={IconReport} color="error" onPress={report} testID="emote-card-report">
                <CoreText color="error">{intl.formatMessage(messages.report)}</CoreText>
              </ActionRow>
            )}
          </SeparatedRows>
        </View>
      )}
      {channel !== '' && (
        <View style={styles.broadcaster}>
          <CoreInteractive
            onPress={openChannel}
            disabled={!openChannel}
            style={styles.owner}
            testID="emote-card-owner"
          >
            <Avatar size={30} alt="" userLogin={data.userLogin} src={emote?.owner?.profileImageURL} />
            <CoreText bold numberOfLines={1}>
              {channel}
            </CoreText>
          </CoreInteractive>
          {data.isLive && (
            <CoreText type="caption" color="alt-2">
              {intl.formatMessage(messages.live)}
            </CoreText>
          )}
        </View>
      )}
      {/* The card rises as it loads, under a finger that comes to close it. */}
      <DoubleTapShield content={loading} />
    </View>
  );
}
