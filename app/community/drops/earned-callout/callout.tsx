/*
 * Shows a `drop-earned` event as a gift box that, once tapped, gives way to the rewards. `open`
 * notes a time `OPENING_MS` ahead, and at that time `useDeadline` reveals the rewards, announces
 * them, marks them as seen and sends the claims. The opening is kept in two places by `keep`: in
 * the callout's runtime, which outlasts a remount, and in React state, which causes the render.
 * `GiftBox` only plays the animation, so the claims do not depend on its end. When every reward
 * needs an account link, the box is skipped.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  CalloutCloseButton,
  CalloutCountdown,
  type CalloutEvent,
  CalloutFrame,
  useCalloutProgressAnnouncement,
  useCalloutRuntime,
} from '#app/callouts';
import {
  CoreLink,
  CoreText,
  darkTheme,
  defineMessages,
  formatConjunctionList,
  RowFade,
  spacing,
} from '#app/components';
import { accessibility, clock, useDeadline } from '#app/platform';
import { useDropsHighlightContext } from '../context';
import { openDropsLink } from '../controller';
import { markRewardsSeen } from '../earned-service';
import { RewardImage, RewardTypePill } from '../views';
import { ART_HEIGHT, GiftBox, OPENING_MS } from './gift-box';

/**
 * The tap starts the count again, so about 28.9 seconds are left when the box has opened after
 * 1.1.
 */
const DROP_EARNED_TIMEOUT_SECONDS = 30;
const REWARD_SIZE = 56;
/** So many rewards fit side by side. More of them scroll. */
const ROOMY_COUNT = 2;
/** On a lower screen the texts stand beside the box, as they do over a landscape video: under it they would be cut off. */
const ROOMY_HEIGHT = 700;
const TEST_ID = 'drop-earned-callout';

/**
 * `other`, `gift`, `subscribe` and `watch` are also the values of the event's `criteria`, by which
 * `titleOf` looks them up, so the names must stay in step.
 */
const messages = defineMessages({
  both: { id: 'DropEarned.both', defaultMessage: "You've earned rewards for subscribing and watching!" },
  other: { id: 'DropEarned.reward', defaultMessage: 'You earned a reward!' },
  gift: { id: 'DropEarned.gift', defaultMessage: 'Your gift earned you a reward!' },
  subscribe: { id: 'DropEarned.subscribe', defaultMessage: 'Subscribing earned you a Drop!' },
  watch: { id: 'DropEarned.watch', defaultMessage: 'Watching earned you a Drop!' },
  hint: { id: 'DropEarned.hint', defaultMessage: 'Tap the box to claim' },
  connect: {
    id: 'DropEarned.connect',
    defaultMessage: '<link>Connect your account</link> to claim this reward',
  },
});

const styles = StyleSheet.create({
  rewards: { flexGrow: 1, minHeight: ART_HEIGHT, justifyContent: 'center', gap: spacing.s0100 },
  shelf: { marginHorizontal: spacing.s0400 },
  reward: { alignItems: 'center', gap: spacing.s0050 },
  texts: { paddingVertical: spacing.s0050 },
  // Over a landscape video, height is what the callout takes from the picture.
  row: { flexDirection: 'row', alignItems: 'center', paddingEnd: spacing.s0400 },
  beside: { flexGrow: 0, flexShrink: 0, width: '35%' },
  // A single reward gets the room that its label needs. Several scroll.
  alone: { width: 'auto', minWidth: '35%', maxWidth: '47%' },
  textsBeside: { flex: 1, minWidth: 0 },
  close: { position: 'absolute', top: spacing.s0050, end: spacing.s0050 },
});

/**
 * The state of the opened box. The callout's runtime keeps it, so that rotating neither closes the box nor claims
 * twice.
 */
interface Opening {
  /**
   * A point in time and not a duration, so a remount waits only for the rest: tapped at 0 and
   * remounted at 600 ms, the box still reveals at 1100.
   */
  revealAt: number;
  /**
   * Once true, the deadline gets null, so a later mount shows the rewards without claiming again.
   */
  isRevealed: boolean;
}

interface DropEarnedCalloutProps {
  event: CalloutEvent<'drop-earned'>;
  onClose(): void;
  onTimeout(): void;
}

/**
 * The title for both types goes first, then the neutral one for creator-led campaigns, and only
 * then do the first reward's criteria decide.
 */
function titleOf({ hasBothTypes, isCreator, criteria }: DropEarnedCalloutProps['event']) {
  if (hasBothTypes) return messages.both;
  return isCreator ? messages.other : messages[criteria];
}

/** A gift box that the viewer taps to see newly earned rewards and claim the in-game ones. */
export function DropEarnedCallout({ event, onClose, onTimeout }: DropEarnedCalloutProps) {
  const intl = useIntl();
  const { width, height } = useWindowDimensions();
  // A screen of 390 by 844 puts the texts under the box, while 844 by 390 and 375 by 667 put them
  // beside it.
  const isLow = width > height || height < ROOMY_HEIGHT;
  const runtime = useCalloutRuntime();
  const { claimReward } = useDropsHighlightContext();
  // Takes up what an earlier mount kept. Undefined means that the box has not been tapped.
  const [opening, setOpening] = useState(() => runtime.featureState() as Opening | undefined);
  const { rewards } = event;
  const title = intl.formatMessage(titleOf(event));
  const names = formatConjunctionList(
    intl,
    rewards.map(({ name }) => name),
  );
  // With nothing to claim there is no box to tap.
  const isRevealed = event.allNeedAccountLink || Boolean(opening?.isRevealed);
  // The callout has room for one link, that of the first reward that needs one.
  const accountLinkURL = rewards.find((reward) => reward.accountLinkURL)?.accountLinkURL;
  useCalloutProgressAnnouncement(title);

  function keep(next: Opening): void {
    runtime.setFeatureState(next);
    setOpening(next);
  }
  function open(): void {
    // Asks the runtime and not `opening`, which in this closure may date from before an earlier
    // tap. A second tap would otherwise put off the reveal.
    if (runtime.featureState()) return;
    // A tap in the last second must not lose the reveal to the countdown.
    runtime.resetTiming();
    keep({ revealAt: clock().now() + OPENING_MS, isRevealed: false });
  }
  useDeadline(isRevealed ? null : opening?.revealAt, () => {
    if (!opening) return;
    // The reveal is kept before the claims go out, so a remount from here on finds it done.
    keep({ ...opening, isRevealed: true });
    accessibility().announce(names);
    markRewardsSeen(rewards);
    // Rewards without a `claim`, such as badges and those that wait for an account link, drop out
    // here, and an empty list is not sent.
    const claims = rewards.flatMap(({ claim }) => claim ?? []);
    if (claims.length > 0) claimReward(claims);
  });
  // Closing by hand counts as seen, so these rewards are not announced again. A countdown that
  // runs out takes `onTimeout` instead and marks nothing here.
  function dismiss(): void {
    markRewardsSeen(rewards);
    onClose();
  }

  // The countdown has `revealAt` as its key, so a tap mounts a fresh bar in step with
  // `resetTiming`. The reveal keeps the same `revealAt` and leaves the bar running.
  return (
    <CalloutFrame overlay testID={TEST_ID}>
      <View style={isLow && styles.row}>
        {isRevealed ? (
          <View style={isLow ? [styles.beside, rewards.length === 1 && styles.alone] : styles.shelf}>
            <ScrollView horizontal tabIndex={0} contentContainerStyle={styles.rewards}>
              {rewards.map((reward) => (
                <View key={reward.id} style={styles.reward} testID={`${TEST_ID}-reward`}>
                  <RewardImage reward={reward} size={REWARD_SIZE} />
                  <View>
                    <RewardTypePill distributionType={reward.distributionType} />
                  </View>
                </View>
              ))}
            </ScrollView>
            {rewards.length > ROOMY_COUNT && <RowFade color={darkTheme.colors.backgroundAlt} />}
          </View>
        ) : (
          <View style={isLow && styles.beside}>
            <GiftBox isOpening={opening !== undefined} onPress={open} testID={`${TEST_ID}-box`} />
          </View>
        )}
        <View style={[styles.texts, isLow && styles.textsBeside]}>
          <CoreText bold textAlign="center">
            {title}
          </CoreText>
          <CoreText color="alt" textAlign="center" numberOfLines={3}>
            {isRevealed ? names : intl.formatMessage(messages.hint)}
          </CoreText>
          {isRevealed && event.brandName !== '' && (
            <CoreText type="caption" color="alt-2" textAlign="center">
              {event.brandName}
            </CoreText>
          )}
          {isRevealed && event.needsAccountLink && accountLinkURL && (
            <CoreText type="caption" color="alt" textAlign="center">
              {intl.formatMessage(messages.connect, {
                // The element becomes one of several parts of the formatted message, so it needs a
                // key.
                link: (chunks) => (
                  <CoreLink key="link" onPress={() => openDropsLink(accountLinkURL)}>
                    {chunks.join('')}
                  </CoreLink>
                ),
              })}
            </CoreText>
          )}
        </View>
      </View>
      <CalloutCountdown
        key={opening?.revealAt}
        durationSeconds={DROP_EARNED_TIMEOUT_SECONDS}
        onTimeout={onTimeout}
        overlay
        testID={`${TEST_ID}-bar`}
      />
      <View style={styles.close}>
        <CalloutCloseButton onPress={dismiss} testID={`${TEST_ID}-close`} />
      </View>
    </CalloutFrame>
  );
}
