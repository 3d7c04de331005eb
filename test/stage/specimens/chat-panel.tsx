/*
 * Shows parts of the theatre's chat panel: the composer with its tray, two callouts, paid pinned
 * messages and a settings page of radios. The composer is the involved one. Its field reports
 * focus to the chat input hook, the button opens or closes the tray through the same hook, and the
 * hook's values then size and place the tray slot.
 */
import { useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, useWindowDimensions, View } from 'react-native';
import type { PaidPinnedMessage } from '#app/community/highlights/pinned-chat/model';
import { Button, CoreText, spacing, useKeyboardHeight, useTheme } from '#app/components';
import { PortraitKeyboardHeightProvider, TrayContainer } from '#app/components/trays';
import { noop } from '#app/platform';
import {
  PaidPinnedChat,
  ThankSubGifterCallout,
  TranscriptModeratorCallout,
} from '#app/screens/theatre/chat/cards';
import { TraySlot, useChatInput } from '#app/screens/theatre/chat/input';
import { RadioPage } from '#app/screens/theatre/chat/settings-sheet';
import { ChannelProvider, type ChatTrayName } from '#app/theatre-session';
import { ORLA } from '../channel';
import type { Specimens } from '../specimen';

/**
 * Height taken off the window for what the stage puts above the specimen.
 */
const STAGE_HEADING = 44;

/**
 * A type guard that accepts just the emote tray, the one name the button below opens.
 */
const hasTray = (name: string): name is ChatTrayName => name === 'emote';

/** A bare composer at the bottom of the window. With ?keyboard it must stand still while tray and keyboard swap. */
function TrayAndKeyboard() {
  const { colors } = useTheme();
  // The host shrinks its window for the keyboard; the stage's page doesn't.
  const height = useWindowDimensions().height - STAGE_HEADING - useKeyboardHeight();
  // The hook and the field share this ref, so it must stay attached to the text input for the hook
  // to reach it.
  const field = useRef<TextInputInstance>(null);
  // Relies on both focus events: dropping onBlur, for example, would leave the hook believing that
  // the field still has focus. With a window of 844 and a keyboard of 300 the surface above is 500
  // high, and 800 once the keyboard is gone.
  const input = useChatInput({ field, hasTray });
  return (
    <View style={{ height, justifyContent: 'flex-end', backgroundColor: colors.backgroundAlt }}>
      <View style={styles.composer} testID="swap-composer">
        <TextInput
          ref={field}
          accessibilityLabel="Message"
          placeholder="Send a message"
          onFocus={() => input.onFocusChange(true)}
          onBlur={() => input.onFocusChange(false)}
          style={[styles.fill, { color: colors.textBase }]}
          testID="swap-field"
        />
        <Button onPress={() => (input.tray ? input.closeTray() : input.openTray('emote'))} testID="swap-tray">
          Tray
        </Button>
      </View>
      <TraySlot surfaceHeight={input.surfaceHeight} isAboveKeyboard={input.isTrayAboveKeyboard}>
        {input.tray && (
          <TrayContainer fillHeight title="A tray" onClose={input.closeTray}>
            <CoreText>As high as the keyboard last was.</CoreText>
          </TrayContainer>
        )}
      </TraySlot>
    </View>
  );
}

/**
 * From the highest amount to the lowest. Only Ada has a sender colour, so the other two show what
 * the card does without one.
 */
const PINNED: PaidPinnedMessage[] = [
  { id: '1', senderDisplayName: 'Mira', body: 'Best lap of the year!', zibsAmount: 12_500, paidLevel: 8 },
  {
    id: '2',
    senderDisplayName: 'Ada',
    senderColor: '#1e90ff',
    body: 'Hello',
    zibsAmount: 1000,
    paidLevel: 4,
  },
  { id: '3', senderDisplayName: 'Pax', body: 'One more round', zibsAmount: 100, paidLevel: 1 },
];

export default {
  'Tray and keyboard': () => (
    <ChannelProvider value={ORLA}>
      <PortraitKeyboardHeightProvider>
        <TrayAndKeyboard />
      </PortraitKeyboardHeightProvider>
    </ChannelProvider>
  ),
  'Transcript callouts': () => (
    <>
      <TranscriptModeratorCallout channelDisplayName="Orla" onModView={noop} onDismiss={noop} />
      <ThankSubGifterCallout gifterDisplayName="Mira" onThank={noop} onGiftMore={noop} onDismiss={noop} />
    </>
  ),
  PaidPinnedChat: () => <PaidPinnedChat pinned={PINNED} onBuy={noop} />,
  // Calls a hook, so it has to be rendered as a component or called in the same order on each
  // render.
  RadioPage() {
    const [selected, select] = useState(0);
    // The zero option is a real choice, so a truthiness check on the selected value would treat
    // "Off" as nothing selected.
    const options = [
      { value: 0, label: 'Off' },
      { value: 30, label: '30 seconds', hint: 'Calms a busy chat' },
    ];
    return (
      <RadioPage<number>
        description="Choose one."
        options={options}
        selected={selected}
        onSelect={select}
        testID="choice"
      />
    );
  },
} satisfies Specimens;

/**
 * Declared last, which works because the components read it when they render, after the module has
 * run.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  composer: { flexDirection: 'row', gap: spacing.s0100, padding: spacing.s0100 },
});
