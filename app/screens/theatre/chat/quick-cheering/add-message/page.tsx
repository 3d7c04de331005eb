/*
 * Lets the viewer write a cheer by typing, by tapping chips and by picking emotes, then hands it
 * to `onSend`. All three ways change one shared message text, and the page derives the cheer, the
 * status line and the button's state from it. The area below the field shows either the emote
 * picker or the chips. Sending doesn't clear the text here.
 */
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, type TextInputInstance, View } from 'react-native';
import { useChannelCheermotes } from '#app/chat-lines';
import { type CheerRequest, cheerAmountsIn, validateCheer } from '#app/commerce/cheermotes';
import {
  type CheermoteGroup,
  getQuickCheerAddMessageText,
  setQuickCheerAddMessageText,
  useQuickCheerAddMessageText,
} from '#app/commerce/quick-cheering';
import { getValidationDisplayText } from '#app/commerce/zibs';
import { Button, CoreText, defineMessages, StatusMessage, spacing } from '#app/components';
import { EmotePickerTray } from '#app/emotes/picker';
import { useChannel } from '#app/theatre-session';
import { KEEP_FOCUS } from '../../autocomplete';
import { MAX_MESSAGE_LENGTH, toOneLine } from '../../composer';
import { useEmotePickerSession } from '../../input-data';
import { useEmoteRender } from '../../room';
import type { QuickCheerOffer } from '../types';
import { AddZibsChipButton } from './chip';
import { MessageField } from './message-field';
import { useQuickCheerEmoteSections } from './use-emote-sections';

const messages = defineMessages({
  send: { id: 'CheerMessage.send', defaultMessage: 'Cheer' },
  empty: { id: 'CheerMessage.empty', defaultMessage: 'Add some Zibs to cheer with your message.' },
  total: {
    id: 'CheerMessage.total',
    defaultMessage: 'Cheering with {zibs, plural, one {# Zib} other {# Zibs}}',
  },
  tooLong: { id: 'CheerMessage.tooLong', defaultMessage: 'A message can have {max} characters.' },
});

/**
 * A single array, so that the picker gets the same `recents` on each render.
 */
const NO_RECENTS = [] as const;

/**
 * Adds a word with one space before and after it, ready for the next: `hi` and `Cheer100` give `hi
 * Cheer100 `. In an empty text, `trimStart` drops the space in front. The text is read at the time
 * of the call, so this doesn't depend on a render since the last change.
 */
function appendWord(word: string): void {
  setQuickCheerAddMessageText(`${getQuickCheerAddMessageText().trimEnd()} ${word} `.trimStart());
}

/** Removes the last word whole, since it may be drawn as one image. */
function removeLastWord(): void {
  // White space after the word goes with it, but the space before it stays: `hi Cheer100 ` becomes
  // `hi `. An empty text stays as it is.
  setQuickCheerAddMessageText(getQuickCheerAddMessageText().replace(/\S+\s*$/, ''));
}

interface CheeringAddMessagePageProps {
  channelID: string;
  /**
   * Its fields are also the options for `validateCheer`, and its groups supply the art for the
   * field.
   */
  offer: QuickCheerOffer;
  /** The selected cheermote, whose tiers are the chips. */
  group: CheermoteGroup;
  /**
   * While this is true, neither the button nor the submit key sends.
   */
  isSending: boolean;
  isLandscape: boolean;
  onSend(request: CheerRequest): void;
}

/** Cheering with a message. The text is the only record of the amount: chips just add tokens to it. */
export function CheeringAddMessagePage(props: CheeringAddMessagePageProps) {
  const { channelID, offer, group, isSending } = props;
  const intl = useIntl();
  const text = useQuickCheerAddMessageText();
  const cheerLookup = useChannelCheermotes(useChannel().login);
  const emotes = useQuickCheerEmoteSections(channelID);
  const render = useEmoteRender();
  const { emotePickerSID, syncEmotePickerSession } = useEmotePickerSession();
  // The picker's session also decides whether the picker shows, so there is no second flag to keep
  // in step.
  const showsEmotes = emotePickerSID !== '';
  const input = useRef<TextInputInstance>(null);

  // Judges a text by the same rules for display and for sending. A null `cheer` means that the
  // text has nothing to cheer with, which blocks sending without counting as refused.
  function examine(content: string) {
    const cheer = validateCheer(content, { ...offer, cheerLookup, zibsEnabled: true, isOwnChannel: false });
    // Spreading counts code points, so an emoji that takes two UTF-16 units counts once. White
    // space at the ends doesn't count.
    const isTooLong = [...content.trim()].length > MAX_MESSAGE_LENGTH;
    // A short balance doesn't disable the button: the press offers a bundle.
    const isRefused = isTooLong || (cheer?.type === 'error' && cheer.errorType !== 'zibs_unavailable');
    return { cheer, isTooLong, isRefused };
  }
  const { cheer, isTooLong, isRefused } = examine(text);
  const canSend = cheer !== null && !isRefused && !isSending;

  function submitAddMessage(): void {
    // A phone can report the last letters together with the submit key, before they have rendered.
    const content = getQuickCheerAddMessageText();
    // These hide the rendered values of the same names, so that the checks concern the text being
    // sent. They are needed here because the submit key doesn't pass through the button and its
    // `disabled` state.
    const { cheer, isRefused } = examine(content);
    if (!cheer || isRefused || isSending) return;
    // `cheermote` is the selected group, even if the tokens in the text have another prefix. The
    // amounts come from the text itself.
    props.onSend({
      content,
      zibs: cheer.zibs,
      cheermote: group.prefix,
      quickCheer: { type: 'quick_with_message', tapAmounts: cheerAmountsIn(content, cheerLookup) },
    });
  }
  // The order matters: the length is checked first because a text that is too long can still hold
  // a valid cheer.
  function describeCheer(): string {
    if (isTooLong) return intl.formatMessage(messages.tooLong, { max: MAX_MESSAGE_LENGTH });
    if (!cheer) return intl.formatMessage(messages.empty);
    // An error for a short balance isn't refused, so it passes this line and shows the total, in
    // step with the enabled button.
    if (cheer.type === 'error' && isRefused) return getValidationDisplayText(intl, cheer, offer.minimums);
    return intl.formatMessage(messages.total, { zibs: cheer.zibs });
  }
  return (
    <View style={[styles.page, props.isLandscape && styles.compact]}>
      <View style={styles.row}>
        <MessageField
          input={input}
          text={text}
          groups={offer.groups}
          emoteTokenMap={emotes.emoteTokenMap}
          showsEmotes={showsEmotes}
          onChange={(typed) => setQuickCheerAddMessageText(toOneLine(typed))}
          onFocus={() => syncEmotePickerSession(false)}
          onSubmit={submitAddMessage}
          onToggleEmotes={() => {
            // Focusing the field closes the picker. If the field kept its focus here, a later tap
            // on it would bring no new focus event, and the picker would stay open.
            input.current?.blur();
            syncEmotePickerSession(!showsEmotes);
          }}
        />
        <View style={!canSend && styles.disabled} {...KEEP_FOCUS}>
          <Button variant="primary" disabled={!canSend} onPress={submitAddMessage} testID="quick-cheer-send">
            {intl.formatMessage(messages.send)}
          </Button>
        </View>
      </View>
      <StatusMessage followsTyping message={describeCheer()}>
        <CoreText type="caption" color={isRefused ? 'error' : 'alt-2'} testID="quick-cheer-message-status">
          {describeCheer()}
        </CoreText>
      </StatusMessage>
      {showsEmotes ? (
        <View style={styles.emotes}>
          <EmotePickerTray
            sections={emotes.sections}
            recents={NO_RECENTS}
            status={emotes.status}
            onRetry={emotes.retry}
            render={render}
            generatedBy="quick_cheer"
            channelID={channelID}
            emotePickerSID={emotePickerSID}
            onSelectEmote={appendWord}
            onBackspace={removeLastWord}
            onOpenKeyboard={() => input.current?.focus()}
          />
        </View>
      ) : (
        <ScrollView style={styles.chips} keyboardShouldPersistTaps="handled">
          <View style={styles.grid} {...KEEP_FOCUS}>
            {group.tiers.map((chip) => (
              <View key={chip.zibs} style={styles.cell}>
                <AddZibsChipButton chip={chip} onAddZibs={(zibs) => appendWord(`${group.prefix}${zibs}`)} />
              </View>
            ))}
          </View>
        </ScrollView>
      )}
    </View>
  );
}

/**
 * The negative margin of `chips` cancels the side padding of the cells, so that the outer chips
 * line up with the page's edges.
 */
const styles = StyleSheet.create({
  page: { flex: 1, gap: spacing.s0150, paddingTop: spacing.s0100 },
  compact: { gap: spacing.s0050, paddingTop: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  disabled: { opacity: 0.5 },
  emotes: { flex: 1, marginHorizontal: -spacing.s0200 },
  chips: { flex: 1, marginHorizontal: -spacing.s0050 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '33.333%', padding: spacing.s0050 },
});
