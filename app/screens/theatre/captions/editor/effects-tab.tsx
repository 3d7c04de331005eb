import { useIntl } from 'react-intl';
import { Platform, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { CoreInteractive, MAX_FONT_SIZE_MULTIPLIER, radii, spacing, useTheme } from '#app/components';
import { type CaptionStyle, FontBold, FontEdgeEffect, FontItalic, FontUnderline } from '#app/theatre-session';
import { ChoiceGroup } from './fields';
import { edgeLabels, messages } from './messages';
import { EDGE_OPTIONS, RESOLVED_EDGE_PREVIEWS, type SetCaptionProperty } from './options';
import { SampleTile, selectableTileBorderStyle, TILE_BORDER_REST_PADDING } from './tile';

export function EffectsTab({ style, setProperty }: { style: CaptionStyle; setProperty: SetCaptionProperty }) {
  return (
    <View testID="caption-effects-tab">
      <View style={styles.flags}>
        <StyleFlagButton
          flag="bold"
          active={style.fontBold === FontBold.Bold}
          onChange={(isOn) => setProperty('fontBold', isOn ? FontBold.Bold : FontBold.Normal)}
        />
        <StyleFlagButton
          flag="italic"
          active={style.fontItalic === FontItalic.Italic}
          onChange={(isOn) => setProperty('fontItalic', isOn ? FontItalic.Italic : FontItalic.Normal)}
        />
        <StyleFlagButton
          flag="underline"
          active={style.fontUnderline === FontUnderline.Underline}
          onChange={(isOn) =>
            setProperty('fontUnderline', isOn ? FontUnderline.Underline : FontUnderline.None)
          }
        />
      </View>
      <EdgeEffectPicker value={style.edge} onChange={(edge) => setProperty('edge', edge)} />
    </View>
  );
}

const GLYPHS = {
  bold: { letter: 'B', style: { fontWeight: 'bold' } },
  italic: { letter: 'I', style: { fontStyle: 'italic', fontFamily: 'sans-serif' } },
  underline: { letter: 'U', style: { textDecorationLine: 'underline' } },
} satisfies Record<string, { letter: string; style: TextStyle }>;

interface StyleFlagButtonProps {
  flag: keyof typeof GLYPHS;
  active: boolean;
  onChange(isOn: boolean): void;
}

function StyleFlagButton({ flag, active, onChange }: StyleFlagButtonProps) {
  const theme = useTheme();
  const { letter, style } = GLYPHS[flag];
  return (
    <CoreInteractive
      // ARIA has no selected state for a button.
      {...(Platform.OS === 'web'
        ? { accessibilityRole: 'checkbox', accessibilityState: { checked: active } }
        : { accessibilityState: { selected: active } })}
      accessibilityLabel={useIntl().formatMessage(messages[flag])}
      onPress={() => onChange(!active)}
      style={[
        styles.flag,
        selectableTileBorderStyle(active, theme),
        { paddingVertical: spacing.s0100 + (active ? 0 : TILE_BORDER_REST_PADDING) },
        active && { backgroundColor: theme.colors.backgroundAlt },
      ]}
      testID={`caption-effect-${flag}`}
    >
      <Text
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        aria-hidden
        style={[styles.glyph, style, { fontSize: theme.fontSize.large, color: theme.colors.textBase }]}
      >
        {letter}
      </Text>
    </CoreInteractive>
  );
}

function EdgeEffectPicker(props: { value: FontEdgeEffect; onChange(edge: FontEdgeEffect): void }) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <ChoiceGroup label={formatMessage(messages.edge)} testID="caption-edge">
      {EDGE_OPTIONS.map((edge) => (
        <SampleTile
          key={edge}
          sample={RESOLVED_EDGE_PREVIEWS[edge]}
          label={formatMessage(edgeLabels[edge])}
          selected={edge === props.value}
          onPress={() => props.onChange(edge)}
          testID={`caption-edge-${edge}`}
        >
          {edge === FontEdgeEffect.None && (
            <View
              pointerEvents="none"
              style={[styles.strike, { backgroundColor: colors.textError }]}
              testID="caption-edge-none-indicator"
            />
          )}
        </SampleTile>
      ))}
    </ChoiceGroup>
  );
}

const styles = StyleSheet.create({
  flags: { flexDirection: 'row', gap: 8, marginVertical: 8 },
  flag: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: radii.medium },
  // The padding keeps a slanted letter from being clipped.
  glyph: { paddingHorizontal: 4, textAlign: 'center' },
  strike: {
    position: 'absolute',
    top: '50%',
    left: -18,
    right: -18,
    height: 4,
    marginTop: -2,
    borderRadius: 2,
    opacity: 0.5,
    transform: [{ rotate: '45deg' }],
  },
});
