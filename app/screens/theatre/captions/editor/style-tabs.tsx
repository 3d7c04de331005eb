/*
 * Lets the viewer change the caption style, either as a whole through PresetPicker or one choice
 * at a time through StyleTabs. Both take the current style as a prop and write to the theatre's
 * store, and neither keeps a copy; the only local state is the index of the open tab. An edit
 * builds a complete new style from the prop, so the parent has to pass the stored style back down
 * before the next edit.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { spacing, Tabs } from '#app/components';
import {
  BackgroundColorName,
  type CaptionStyle,
  Opacity,
  presetMap,
  useTheatreSelector,
} from '#app/theatre-session';
import { EffectsTab } from './effects-tab';
import { ChoiceGroup } from './fields';
import { FillTab } from './fill-tab';
import { messages, presetLabels } from './messages';
import { PRESET_ORDER, RESOLVED_PRESETS, type SetCaptionProperty } from './options';
import { PREVIEW_BACKGROUND } from './preview';
import { TextTab } from './text-tab';
import { SampleTile } from './tile';

/**
 * Gives the order of the tab bar, into which `index` points. `background` and `window` are also
 * the beginnings of style field names, which `fillTabOf` relies on.
 */
const TABS = ['text', 'effects', 'background', 'window'] as const;

/**
 * Compares field by field, because an edit makes a new object even when it brings back a preset's
 * values. The fields are compared with `===`, so they have to hold plain values.
 */
const isSameStyle = (a: CaptionStyle, b: CaptionStyle): boolean =>
  (Object.keys(a) as (keyof CaptionStyle)[]).every((field) => a[field] === b[field]);

/** The presets. One is selected only until the viewer edits its style. */
export function PresetPicker({ style }: { style: CaptionStyle }) {
  const { formatMessage } = useIntl();
  const setPreset = useTheatreSelector((state) => state.setCaptionPreset);
  return (
    <ChoiceGroup label={formatMessage(messages.presets)}>
      {PRESET_ORDER.map((name) => (
        <SampleTile
          key={name}
          sample={RESOLVED_PRESETS[name]}
          label={formatMessage(presetLabels[name])}
          selected={isSameStyle(style, presetMap[name])}
          onPress={() => setPreset(name)}
          backgroundColor={PREVIEW_BACKGROUND}
          testID={`caption-preset-${name}`}
        />
      ))}
    </ChoiceGroup>
  );
}

/** The tabs that edit the style field by field. */
export function StyleTabs({ style }: { style: CaptionStyle }) {
  const { formatMessage } = useIntl();
  const setStyle = useTheatreSelector((state) => state.setCaptionStyle);
  const [index, setIndex] = useState(0);
  const tab = TABS[index];
  // Starts from the `style` of this render, so of two calls in one event the second would undo the
  // first. Two fields that change together need a single `setStyle`, as in `setFill`.
  const setProperty: SetCaptionProperty = (field, value) => setStyle({ ...style, [field]: value });

  function fillTabOf(area: 'background' | 'window') {
    // With `window` as the area this reads `windowColorName`, and the next line `windowOpacity`.
    const colorName = style[`${area}ColorName`];
    const opacity = style[`${area}Opacity`];
    const setFill = (color: BackgroundColorName, alpha: Opacity) =>
      setStyle({ ...style, [`${area}ColorName`]: color, [`${area}Opacity`]: alpha });
    // A fill shows only with both a colour and an opacity, so choosing one supplies the other.
    const visibleColor =
      colorName === BackgroundColorName.Transparent ? BackgroundColorName.Black : colorName;
    // Say both fields are `Transparent`: picking red stores red with `Translucent`, and picking
    // `Solid` stores black with `Solid`. The picked value itself is stored as it is, so the viewer
    // can still choose `Transparent` to hide the fill.
    const visibleOpacity = opacity === Opacity.Transparent ? Opacity.Translucent : opacity;
    return (
      <FillTab
        colorName={colorName}
        opacity={opacity}
        onColorChange={(color) => setFill(color, visibleOpacity)}
        onOpacityChange={(alpha) => setFill(visibleColor, alpha)}
        testIDPrefix={`caption-${area}`}
      />
    );
  }

  return (
    <View style={styles.tabs}>
      <View style={styles.bar}>
        <Tabs
          tabs={TABS.map((key) => ({ key, label: formatMessage(messages[key]) }))}
          activeIndex={index}
          onChange={setIndex}
          alignment="left"
          scrollable
          testID="caption-tabs"
        />
      </View>
      {tab === 'text' && <TextTab style={style} setProperty={setProperty} />}
      {tab === 'effects' && <EffectsTab style={style} setProperty={setProperty} />}
      {(tab === 'background' || tab === 'window') && fillTabOf(tab)}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { gap: spacing.s0100 },
  // The first tab's text is in line with the sheet's. Further out, the sheet's scroll view would cut it off.
  bar: { marginHorizontal: -(spacing.s0075 + spacing.s0100) },
});
