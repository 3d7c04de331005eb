import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CalloutCloseButton,
  CalloutCountdown,
  CalloutFrame,
  PrivateCalloutClickType,
  rewardEmotes,
  rewardSummary,
  useCalloutProgressAnnouncement,
  useCalloutRuntime,
} from '#app/callouts';
import {
  Button,
  CoreImage,
  CoreText,
  DoubleTapShield,
  defineMessages,
  IconGift,
  spacing,
  spokenWithButton,
} from '#app/components';
import { makeEmoteURL } from '#app/emotes';
import { accessibility } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { useCalloutChatBridge } from '../bridge';
import { type CalloutBodyProps, sharedMessages } from './kind';
import { CHEST_SIZE, ZelvaneChestArt } from './zelvane-chest-art';
import { CHEST_OPENED, chestMessages, isChestOpened } from './zelvane-echo';
import { useZelvaneChestTracking } from './zelvane-tracking';

const ZELVANE_TIMEOUT_SECONDS = 15;
const TEST_ID = 'zelvane-rewards-callout';
const ICON_SIZE = 32;

const messages = defineMessages({
  opened: { id: 'ZelvaneChest.opened', defaultMessage: 'Your Zelvane reward' },
  shareText: { id: 'ZelvaneChest.shareText', defaultMessage: 'Choo Chooo {emoteTokens}' },
});

const styles = StyleSheet.create({
  callout: { paddingTop: CHEST_SIZE / 2 + spacing.s0100 },
  chest: { position: 'absolute', top: 0, alignSelf: 'center' },
  card: { paddingTop: CHEST_SIZE / 2 + spacing.s0050 },
  close: { position: 'absolute', top: spacing.s0050, end: spacing.s0050 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, paddingHorizontal: spacing.s0050 },
  icon: { width: ICON_SIZE, height: ICON_SIZE, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1, minWidth: 0 },
});

/** A chest that the viewer opens to see a Zelvane's rewards. */
export function ZelvaneRewardsCallout({
  event,
  act,
  onClose,
  onTimeout,
}: CalloutBodyProps<'zelvane-rewards'>) {
  const intl = useIntl();
  const bridge = useCalloutChatBridge();
  const runtime = useCalloutRuntime();
  const track = useZelvaneChestTracking({ channelID: useChannel().id, event });
  const [isOpen, setOpen] = useState(() => isChestOpened(event, runtime));
  const emotes = rewardEmotes(event.rewards);
  const [firstEmote] = emotes;
  const summary = rewardSummary(event.rewards, intl);
  const invitation = intl.formatMessage(chestMessages.earned);
  const hasButton = !isOpen || firstEmote !== undefined;
  const button = intl.formatMessage(isOpen ? sharedMessages.share : sharedMessages.open);
  useCalloutProgressAnnouncement(isOpen ? summary : invitation, hasButton ? button : undefined);

  function open(): void {
    if (isChestOpened(event, runtime)) return;
    runtime.setFeatureState(CHEST_OPENED);
    // An opened chest leaves no echo, so its rewards get the full time.
    runtime.resetTiming();
    setOpen(true);
    track('open');
    accessibility().announce(
      spokenWithButton(intl, summary, firstEmote && intl.formatMessage(sharedMessages.share)),
    );
  }
  function share(): void {
    track('share');
    const text = intl.formatMessage(messages.shareText, {
      emoteTokens: emotes.map(({ token }) => token).join(' '),
    });
    bridge.withComposer((chat) => chat.insertText(`${text} `));
  }
  function dismiss(): void {
    track(isOpen ? 'dismiss_after_open' : 'dismiss');
    onClose();
  }

  return (
    <View style={styles.callout} pointerEvents="box-none">
      <CalloutFrame overlay style={styles.card} testID={TEST_ID}>
        <View style={styles.row}>
          {isOpen && firstEmote ? (
            <CoreImage src={makeEmoteURL(firstEmote.id, 2)} alt="" resizeMode="contain" style={styles.icon} />
          ) : (
            <View style={styles.icon}>
              <IconGift size={24} fillColor="textBase" />
            </View>
          )}
          <View style={styles.text}>
            <CoreText bold>{isOpen ? intl.formatMessage(messages.opened) : invitation}</CoreText>
            {isOpen && (
              <CoreText color="alt" numberOfLines={4}>
                {summary}
              </CoreText>
            )}
          </View>
          {hasButton && (
            <Button
              size="small"
              onPress={isOpen ? () => act(share, PrivateCalloutClickType.Share) : open}
              testID={`${TEST_ID}-action`}
            >
              {button}
            </Button>
          )}
        </View>
        <CalloutCountdown
          key={String(isOpen)}
          durationSeconds={ZELVANE_TIMEOUT_SECONDS}
          onTimeout={onTimeout}
          overlay
          testID={`${TEST_ID}-bar`}
        />
        <View style={styles.close}>
          <CalloutCloseButton onPress={dismiss} testID={`${TEST_ID}-close`} />
        </View>
        <DoubleTapShield content={isOpen} />
      </CalloutFrame>
      <View style={styles.chest} pointerEvents="none">
        <ZelvaneChestArt isOpen={isOpen} />
      </View>
    </View>
  );
}
