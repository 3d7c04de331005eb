import { type ReactNode, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, Button, CoreText, defineMessages, LoadingSpinner, spacing } from '#app/components';
import { clock } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { HighlightCard } from '../card';
import { boldChunk, NoticeActions } from '../notice';
import type { HighlightRendererProps } from '../registry';
import { lifetimeCountdown } from '../store';
import { raidMessages, useRaidCreatorActions, useRaidParticipation } from './actions';
import { CancelButton, ParticipationButton } from './buttons';
import { type RaidHighlightPayload, useRaidTracking } from './model';

type RaidCardProps = HighlightRendererProps<RaidHighlightPayload>;

const messages = defineMessages({
  avatar: { id: 'Raid.avatar', defaultMessage: "{displayName}''s avatar" },
  going: { id: 'Raid.going', defaultMessage: 'Heading over to <b>{name}</b>…' },
  creatorHint: { id: 'Raid.creatorHint', defaultMessage: 'The raid starts by itself when the time is up.' },
});

const valuesOf = (raid: RaidHighlightPayload) => ({
  name: raid.targetDisplayName,
  count: raid.viewerCount,
  b: boldChunk,
});

export function RaidHighlightRenderer(card: RaidCardProps) {
  const raid = card.highlight.event.payload;
  const track = useRaidTracking(raid);
  const isCreator = useChannel().viewer.id === raid.creatorID;
  useEffect(() => track('raid_prompt_impression'), [track]);
  const Prompt = isCreator ? RaidCreatorPrompt : RaidViewerPrompt;
  return <Prompt key={raid.raidID} {...card} />;
}

function RaidViewerPrompt(card: RaidCardProps) {
  const raid = card.highlight.event.payload;
  const { formatMessage } = useIntl();
  const participation = useRaidParticipation(raid);
  const { isJoined } = participation;
  const values = valuesOf(raid);
  return (
    <HighlightCard
      bare
      {...card}
      {...lifetimeCountdown(card.highlight)}
      header={
        <RaidPromptRow
          {...raid}
          message={formatMessage(raid.isGoing && isJoined ? messages.going : raidMessages.raiding, values)}
          action={<ParticipationButton {...participation} />}
        />
      }
      testID="highlight-raid"
    >
      {card.expanded && (
        <CoreText color="alt-2">
          {formatMessage(isJoined ? raidMessages.joinedHint : raidMessages.leftHint, values)}
        </CoreText>
      )}
    </HighlightCard>
  );
}

function RaidCreatorPrompt(card: RaidCardProps) {
  const raid = card.highlight.event.payload;
  const { formatMessage } = useIntl();
  const [seenAtMs] = useState(() => card.highlight.startedAt ?? clock().now());
  const { waitingSeconds, isBusy, go, cancel } = useRaidCreatorActions(raid, seenAtMs);
  const isWaiting = waitingSeconds > 0;
  const announcement = isWaiting ? raidMessages.waiting : raidMessages.ready;
  const countdown = isWaiting && (
    <RaidSpinnerCountdown
      seconds={waitingSeconds}
      testID="highlight-raid-waiting"
      secondsTestID="highlight-raid-waiting-seconds"
    />
  );
  return (
    <HighlightCard
      bare
      {...card}
      {...lifetimeCountdown(card.highlight)}
      header={
        <RaidPromptRow
          {...raid}
          message={formatMessage(raid.isGoing ? messages.going : announcement, valuesOf(raid))}
          action={raid.isGoing ? <LoadingSpinner delay={0} /> : countdown}
        />
      }
      testID="highlight-raid"
    >
      {!raid.isGoing && (
        <>
          {card.expanded && <CoreText color="alt-2">{formatMessage(messages.creatorHint)}</CoreText>}
          <NoticeActions>
            <CancelButton isBusy={isBusy} cancel={cancel} onCancelled={card.onDismiss} />
            <Button size="small" disabled={isWaiting || isBusy} onPress={go} testID="highlight-raid-go">
              {formatMessage(raidMessages.go)}
            </Button>
          </NoticeActions>
        </>
      )}
    </HighlightCard>
  );
}

interface RaidPromptRowProps
  extends Pick<RaidHighlightPayload, 'targetLogin' | 'targetProfileImageURL' | 'targetDisplayName'> {
  message: ReactNode;
  action: ReactNode;
}

function RaidPromptRow(props: RaidPromptRowProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row}>
      <Avatar
        size={30}
        userLogin={props.targetLogin}
        src={props.targetProfileImageURL || null}
        alt={formatMessage(messages.avatar, { displayName: props.targetDisplayName })}
        testID="highlight-raid-avatar"
      />
      <View style={styles.message}>
        <CoreText testID="highlight-raid-message">{props.message}</CoreText>
      </View>
      {props.action}
    </View>
  );
}

interface RaidSpinnerCountdownProps {
  seconds: number;
  testID: string;
  secondsTestID: string;
}

const RaidSpinnerCountdown = ({ seconds, testID, secondsTestID }: RaidSpinnerCountdownProps) => (
  <View style={[styles.centred, styles.square]} testID={testID}>
    <LoadingSpinner size="default" delay={0} />
    <View style={[styles.centred, styles.overlay]}>
      <CoreText type="caption" bold tabularNums testID={secondsTestID}>
        {seconds}
      </CoreText>
    </View>
  </View>
);

const styles = StyleSheet.create({
  // Level with the card's own buttons, also beside a second line of text.
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
  message: { flex: 1, minWidth: 0, minHeight: 32, justifyContent: 'center' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  square: { width: 32, height: 32 },
  overlay: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
