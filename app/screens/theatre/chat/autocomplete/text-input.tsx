import { type ReactNode, type Ref, useRef, useState } from 'react';
import {
  Platform,
  Pressable,
  StyleSheet,
  Text,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
  View,
} from 'react-native';
import { createThemeStyles, MAX_FONT_SIZE_MULTIPLIER, useTextScale, useTheme } from '#app/components';
import type { TextSelection } from './types';

const LINE_HEIGHT = 24;
const MARGIN = 8;
/** The part of `MARGIN` that scrolls with the text. The rest keeps scrolled text off the field's round corners. */
const PADDING = 2;
const MAX_LINES = 5;
const MAX_HEIGHT = MAX_LINES * LINE_HEIGHT + 2 * PADDING;

const stylesOf = createThemeStyles(({ colors, fontFamily }) => {
  const text: TextStyle = {
    fontFamily: fontFamily.bodyRegular,
    fontSize: 16,
    lineHeight: LINE_HEIGHT,
    fontWeight: '400',
  };
  return StyleSheet.create({
    line: text,
    input: {
      ...text,
      color: colors.textBase,
      marginHorizontal: 0,
      marginVertical: MARGIN - PADDING,
      paddingHorizontal: MARGIN,
      paddingVertical: PADDING,
      // A browser's field has a fixed height otherwise; a phone's grows by itself.
      ...({ fieldSizing: 'content', resize: 'none' } as object),
    },
    empty: { overflow: 'hidden' },
    // No transparent text: iOS never changes the colour of one with emojis or Japanese. And screen readers still reach the input:
    // iOS skips a view that is fully transparent.
    collapsed: { opacity: 0.011 },
    overlay: { ...StyleSheet.absoluteFill, padding: MARGIN },
    placeholder: { pointerEvents: 'none' },
  });
});

// The surrounding field shows the focus. A plain style object overrides the browser's focus ring.
const NO_RING = { outline: 'none', boxShadow: 'none' } as object;

/** A phone's key events have only `key`. */
interface WebKeyEvent {
  key: string;
  isComposing?: boolean;
  shiftKey?: boolean;
}

export interface InputLineTextProps {
  children?: ReactNode;
  color: string;
  testID?: string;
}

/** One line in the type of the text field. */
export const InputLineText = ({ children, color, testID }: InputLineTextProps) => (
  <Text
    numberOfLines={1}
    ellipsizeMode="tail"
    maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
    style={[stylesOf(useTheme()).line, { color }]}
    testID={testID}
  >
    {children}
  </Text>
);

export interface AutocompleteTextInputProps
  extends Pick<TextInputProps, 'placeholder' | 'editable' | 'maxLength' | 'onFocus' | 'onBlur' | 'testID'> {
  value: string;
  /** `typedAtMs` is on the clock of `monotonic()`. */
  onChange(text: string, typedAtMs: number): void;
  /** A selection to apply once; null leaves the caret alone. */
  forcedSelection: TextSelection | null;
  /** Called when the keyboard's submit key is pressed. */
  onSubmit(): void;
  /** Called for each key of a hardware keyboard. Returns true to keep the key from the field. */
  onKey?(key: string): boolean;
  /** Shows only the first line of a long text, while the field isn't being edited. */
  collapsed?: boolean;
  /** Set while the field isn't being edited: called for a tap on its text. Must focus the field. */
  onPressText?(): void;
  /** The height that there is for the text. A longer one scrolls. */
  textRoom?: number;
  ref?: Ref<TextInputInstance>;
}

/** A key that is held longer begins to repeat. */
const KEY_PRESS_MS = 300;

/**
 * Android submits a multiline field as the Enter key of a hardware keyboard goes down, and again as it comes up. By then the
 * text has been sent, and to submit an empty field takes the focus from it. The events' own times tell: on a slow phone, the
 * second one waits until the sent message has rendered.
 */
function useSubmitOnce(onSubmit: () => void): TextInputProps['onSubmitEditing'] {
  const submittedAt = useRef(Number.NEGATIVE_INFINITY);
  return ({ timeStamp }) => {
    if (Platform.OS === 'android' && timeStamp - submittedAt.current < KEY_PRESS_MS) return;
    submittedAt.current = timeStamp;
    onSubmit();
  };
}

export function AutocompleteTextInput({
  value,
  onChange,
  forcedSelection,
  onSubmit,
  onKey,
  collapsed = false,
  onPressText,
  textRoom = MAX_HEIGHT,
  placeholder,
  ref,
  ...rest
}: AutocompleteTextInputProps) {
  const theme = useTheme();
  const styles = stylesOf(theme);
  // Apply a selection only once: a controlled one would keep the viewer from moving the caret.
  const [applied, setApplied] = useState<TextSelection | null>(null);
  const submitOnce = useSubmitOnce(onSubmit);
  const isEmpty = value === '';
  const isCollapsed = collapsed && !isEmpty;
  // Line heights grow with the system's text size; other lengths don't.
  const oneLine = LINE_HEIGHT * Math.max(1, useTextScale()) + 2 * PADDING;
  return (
    <View>
      <TextInput
        {...rest}
        ref={ref}
        multiline
        value={value}
        placeholder={placeholder}
        // VoiceOver reads the placeholder of an empty field by itself, after the label.
        accessibilityLabel={isEmpty && Platform.OS === 'ios' ? undefined : placeholder}
        // A multiline field would wrap its placeholder in a narrow column: the overlay shows it on one line.
        placeholderTextColor="transparent"
        // Android lays it behind selected text as it is, which then can't be read. iOS makes it translucent.
        selectionColor={Platform.OS === 'android' ? undefined : theme.colors.fillBrand}
        cursorColor={theme.colors.fillBrand}
        selectionHandleColor={theme.colors.fillBrand}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        disableFullscreenUI
        selection={forcedSelection && forcedSelection !== applied ? forcedSelection : undefined}
        onSelectionChange={() => setApplied(forcedSelection)}
        onChange={({ nativeEvent, timeStamp }) => onChange(nativeEvent.text, timeStamp)}
        submitBehavior="submit"
        returnKeyType="send"
        onSubmitEditing={submitOnce}
        // A multiline field on the web doesn't submit on Enter by itself. During IME composition, Enter
        // belongs to the IME.
        onKeyPress={(event) => {
          const { key, isComposing, shiftKey } = event.nativeEvent as WebKeyEvent;
          if (isComposing !== false) return;
          if (!shiftKey && onKey?.(key)) return event.preventDefault();
          if (key !== 'Enter') return;
          event.preventDefault();
          onSubmit();
        }}
        style={[
          styles.input,
          {
            minHeight: oneLine,
            maxHeight: isEmpty || isCollapsed ? oneLine : Math.max(oneLine, Math.min(textRoom, MAX_HEIGHT)),
          },
          isEmpty && styles.empty,
          isCollapsed && styles.collapsed,
          NO_RING,
        ]}
      />
      {isEmpty && (
        <View style={[styles.overlay, styles.placeholder]} aria-hidden>
          <InputLineText color={theme.colors.textAlt2}>{placeholder}</InputLineText>
        </View>
      )}
      {onPressText && !isEmpty && (
        // A tap that reached the field would put the caret amid a word: one that a tray has just added, or on a hidden line.
        <Pressable accessible={false} tabIndex={-1} onPress={onPressText} style={styles.overlay}>
          {isCollapsed && <InputLineText color={theme.colors.textBase}>{value}</InputLineText>}
        </Pressable>
      )}
    </View>
  );
}
