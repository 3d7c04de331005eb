/*
 * Draws the line for a chatter's first cheer and the lines for the stages of a combo. A first
 * cheer is a sentence with a pressable name and, if there is one, the attached message. The combo
 * stages share one component, which gets its visible and spoken text as a pair from `oneTapTexts`,
 * so the two are chosen by the same case. `oneTapAccessibilityLabel` gives other code the same
 * spoken text without rendering a line.
 */
import type { ReactNode } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { ChatEvent, OneTapEvent } from '#app/chat';
import { CoreText, defineMessages, IconZibs } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { ChatterNamePressable } from '../parts/author';
import { MessageBody } from '../parts/message-body';
import { Sentence, strong } from '../parts/sentence';
import { NoticeBodyText } from '../shells/notice-body-text';
import { SystemLine } from '../shells/system-line';
import { useChatLineMaxLines } from '../surroundings/row-settings';

/**
 * An apostrophe can start quoted text in an ICU message, so `''` is written to print a single one.
 * The visible combo texts leave out the Zibs, which `ZibsAmount` draws beside them; the spoken
 * texts name the amount where the stage has one.
 */
const messages = defineMessages({
  firstCheer: {
    id: 'CheerLine.firstCheer',
    defaultMessage: '<chatter>{userLogin}</chatter> just made their first cheer!',
  },
  level: { id: 'CheerLine.level', defaultMessage: 'Combo level {level, number} achieved!' },
  levelSpoken: {
    id: 'CheerLine.levelSpoken',
    defaultMessage: 'Combo level {level, number} achieved! {zibs, number} Zibs.',
  },
  started: {
    id: 'CheerLine.started',
    defaultMessage: 'Combo started! You have {seconds, number}s left to join.',
  },
  startedSpoken: {
    id: 'CheerLine.startedSpoken',
    defaultMessage: 'Combo started! You have {seconds, number} seconds left to join.',
  },
  expired: { id: 'CheerLine.expired', defaultMessage: "{channel}''s community sent {taps, number}" },
  expiredSpoken: {
    id: 'CheerLine.expiredSpoken',
    defaultMessage: "{channel}''s community sent {taps, number} taps for {zibs, number} Zibs.",
  },
  redeemedSpoken: {
    id: 'CheerLine.redeemedSpoken',
    defaultMessage: '{name} redeemed a Combo animation for {zibs, number} Zibs.',
  },
  contributor: { id: 'CheerLine.contributor', defaultMessage: '#{rank, number}: {name} ({taps, number})' },
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 2, marginStart: 4 },
  message: { marginTop: 2 },
});

export interface FirstCheerLineProps {
  event: LineOf<'firstcheer'>;
  /**
   * Takes just the login. `cheerLines` wraps the surface's handler to add the event's id and body.
   */
  onPressUsername?: (login: string) => void;
  channelPrimaryColorHex?: string | null;
}

export function FirstCheerLine({ event, onPressUsername, channelPrimaryColorHex }: FirstCheerLineProps) {
  const intl = useIntl();
  const maxLines = useChatLineMaxLines();
  // The placeholder `userLogin` is filled with the display name, while a press reports the login
  // from `user`.
  const { user, displayName: userLogin, body, emotes } = event;
  // react-intl calls this with the content of the `<chatter>` tag, so a translation can place the
  // name anywhere in the sentence.
  const chatter = (chunks: ReactNode) => (
    <ChatterNamePressable
      onPress={onPressUsername && (() => onPressUsername(user))}
      testID="chat-firstcheer-name-tap"
    >
      {strong(chunks)}
    </ChatterNamePressable>
  );
  // A body of nothing but whitespace counts as no message, which avoids an empty block with a
  // margin under the sentence.
  return (
    <SystemLine accentColor={channelPrimaryColorHex} testID="chat-firstcheer-line">
      <CoreText color="alt-2">
        <Sentence>{intl.formatMessage(messages.firstCheer, { userLogin, chatter })}</Sentence>
      </CoreText>
      {body.trim() !== '' && (
        <View style={styles.message}>
          <CoreText numberOfLines={maxLines} testID="chat-firstcheer-message">
            <MessageBody body={body} emotes={emotes} source={event} />
          </CoreText>
        </View>
      )}
    </SystemLine>
  );
}

/** The visible and the screen-reader text of a combo line. */
function oneTapTexts(intl: IntlShape, event: OneTapEvent): { shown: string; spoken: string } {
  const say = intl.formatMessage;
  // There is no default case, so under strict null checks the compiler reports a new member of
  // `OneTapEvent` that has no texts here.
  switch (event.type) {
    case 'onetapbreakpoint': {
      const values = { level: event.breakpointNumber, zibs: event.zibsAmount };
      return { shown: say(messages.level, values), spoken: say(messages.levelSpoken, values) };
    }
    case 'onetapstreakstarted': {
      const values = { seconds: event.remainingSeconds };
      return { shown: say(messages.started, values), spoken: say(messages.startedSpoken, values) };
    }
    // With channel "Ana", 1200 taps and 5000 Zibs, the English visible text is "Ana's community
    // sent 1,200", and the spoken one adds "taps for 5,000 Zibs."
    case 'onetapstreakexpired': {
      const { channelDisplayName: channel, totalTaps: taps, zibsAmount: zibs } = event;
      const values = { channel, taps, zibs };
      return { shown: say(messages.expired, values), spoken: say(messages.expiredSpoken, values) };
    }
    case 'onetapgiftredeemed': {
      const { userDisplayName: name, zibsAmount: zibs } = event;
      return { shown: name, spoken: say(messages.redeemedSpoken, { name, zibs }) };
    }
  }
}

/**
 * Goes by the prefix alone. A new event type that starts with "onetap" must therefore also get a
 * case in `oneTapTexts`, or reading `.spoken` from its missing result would throw.
 */
const isOneTap = (event: ChatEvent): event is OneTapEvent => event.type.startsWith('onetap');

export const oneTapAccessibilityLabel = (intl: IntlShape, event: ChatEvent): string | undefined =>
  isOneTap(event) ? oneTapTexts(intl, event).spoken : undefined;

/**
 * The number is grouped for the user's locale: 1500 becomes "1,500" in US English.
 */
export const ZibsAmount = ({ zibs }: { zibs: number }) => (
  <View style={styles.amount} testID="chat-onetap-zibs">
    <CoreText color="alt-2">{useIntl().formatNumber(zibs)}</CoreText>
    <IconZibs size={12} fillColor="textAlt2" />
  </View>
);

/** The stages of a combo, to which the whole community taps. */
export function OneTapNoticeLine({ event }: { event: OneTapEvent }) {
  const intl = useIntl();
  const { shown, spoken } = oneTapTexts(intl, event);
  // Just the expired stage carries contributors; for the others the list is empty and the ranking
  // row is not drawn.
  const contributions = event.type === 'onetapstreakexpired' ? event.topContributions : [];
  // The rank is the position in the event's list, which is not sorted here. The first entry, with
  // name "Ana" and 12 taps, becomes "#1: Ana (12)".
  const ranking = contributions.map(({ userName: name, tapCount: taps }, at) =>
    intl.formatMessage(messages.contributor, { rank: at + 1, name, taps }),
  );
  // `accessible` joins the group into one element, so a screen reader speaks the label instead of
  // the separate texts and icon. The started stage has seconds but no Zibs amount, hence the check
  // before `ZibsAmount`.
  return (
    <SystemLine highlighted={false} testID="chat-onetap-line">
      <View role="group" accessible accessibilityLabel={spoken}>
        <View style={styles.header}>
          <NoticeBodyText testID="chat-onetap-message">
            <Sentence>{shown}</Sentence>
          </NoticeBodyText>
          {event.type !== 'onetapstreakstarted' && <ZibsAmount zibs={event.zibsAmount} />}
        </View>
        {ranking.length > 0 && (
          <NoticeBodyText color="alt-2" testID="chat-onetap-contributors">
            {ranking.join('  •  ')}
          </NoticeBodyText>
        )}
      </View>
    </SystemLine>
  );
}

const renderOneTap = (event: OneTapEvent) => <OneTapNoticeLine event={event} />;

export const cheerLines = {
  firstcheer: (event, { onPressUsername, host }) => (
    <FirstCheerLine
      event={event}
      onPressUsername={onPressUsername && ((login) => onPressUsername(login, event.id, event.body))}
      channelPrimaryColorHex={host.channelPrimaryColorHex}
    />
  ),
  onetapbreakpoint: renderOneTap,
  onetapstreakstarted: renderOneTap,
  onetapstreakexpired: renderOneTap,
  onetapgiftredeemed: renderOneTap,
} satisfies LineRenderers;
