import { type RefObject, useState } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, type TextInputInstance, View } from 'react-native';
import {
  borderWidth,
  createThemeStyles,
  defineMessages,
  IconButton,
  IconEmoticonsAll,
  radii,
  useTheme,
} from '#app/components';
import { AutocompleteTextInput, type AutocompleteTextInputProps } from '../../autocomplete';
import { MessageArt, type MessageArtProps } from './message-art';

const messages = defineMessages({
  placeholder: { id: 'CheerMessage.placeholder', defaultMessage: 'Say something nice' },
  emotes: { id: 'CheerMessage.emotes', defaultMessage: 'Emotes' },
});

interface MessageFieldProps extends MessageArtProps {
  input: RefObject<TextInputInstance | null>;
  showsEmotes: boolean;
  onChange(text: string): void;
  onFocus(): void;
  onSubmit(): void;
  onToggleEmotes(): void;
}

/** The cheer's text field. A text input can't hold images, so the art covers it while it isn't being edited. */
export function MessageField({
  input,
  showsEmotes,
  onChange,
  onFocus,
  onSubmit,
  onToggleEmotes,
  ...art
}: MessageFieldProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  const [isFocused, setFocused] = useState(false);
  const showsArt = !isFocused && art.text.trim() !== '';
  const [caret, setCaret] = useState<AutocompleteTextInputProps['forcedSelection']>(null);
  /** The art isn't laid out like the text, so a tap on it says nothing about the caret. */
  function editAtEnd(): void {
    setCaret({ start: art.text.length, end: art.text.length });
    input.current?.focus();
  }
  return (
    <View style={[styles.field, isFocused && styles.focused]}>
      {/* Not collapsable: else a phone would take the field out of these views, and so its focus, as the art goes. */}
      <View style={[styles.text, showsArt && styles.clipped]} collapsable={false}>
        {showsArt && (
          <Pressable accessible={false} tabIndex={-1} onPress={editAtEnd}>
            <MessageArt {...art} />
          </Pressable>
        )}
        <View style={showsArt && styles.covered} collapsable={false}>
          <AutocompleteTextInput
            ref={input}
            value={art.text}
            onChange={(text) => {
              setCaret(null);
              onChange(text);
            }}
            forcedSelection={caret}
            onSubmit={onSubmit}
            placeholder={formatMessage(messages.placeholder)}
            onFocus={() => {
              setFocused(true);
              onFocus();
            }}
            onBlur={() => setFocused(false)}
            testID="quick-cheer-message-input"
          />
        </View>
      </View>
      <IconButton
        icon={<IconEmoticonsAll size={22} fillColor={showsEmotes ? 'textLink' : 'textBase'} />}
        accessibilityLabel={formatMessage(messages.emotes)}
        accessibilityState={{ expanded: showsEmotes }}
        onPress={onToggleEmotes}
        testID="quick-cheer-emotes"
      />
    </View>
  );
}

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    field: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'flex-end',
      borderWidth: borderWidth.default,
      borderColor: colors.borderRegion,
      borderRadius: radii.large,
    },
    text: { flex: 1 },
    focused: { borderColor: colors.borderBrand },
    // Two lines. A longer message shows its end, where chips and emotes are added.
    clipped: { maxHeight: 64, justifyContent: 'flex-end', overflow: 'hidden' },
    // Screen readers still reach the input: iOS skips a view that is fully transparent.
    covered: { ...StyleSheet.absoluteFill, opacity: 0.011, pointerEvents: 'none' },
  }),
);
