import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { BottomSheet, SettingsSectionCard, spacing, ToggleableSettingsListItem } from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';
import { messages } from './messages';
import { CaptionStylePreview } from './preview';
import { PresetPicker, StyleTabs } from './style-tabs';

/** The sheet's height, in per cent of the screen. Fixed, so that the tabs stay in place and the video stays in view. */
const DETENT = { portrait: 72, landscape: 94 };

/** Turns captions on and off, and edits their style. */
export function CaptionSettingsSheet() {
  const { formatMessage } = useIntl();
  const isOpen = useTheatreSelector((state) => state.captionSettingsOpen);
  const setOpen = useTheatreSelector((state) => state.setCaptionSettingsOpen);
  const close = () => setOpen(false);
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  return (
    <BottomSheet
      visible={isOpen}
      onClose={close}
      title={formatMessage(messages.title)}
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={close} testID="caption-settings-close" />}
      initialDetent={isLandscape ? DETENT.landscape : DETENT.portrait}
      resizable={false}
      scrollable={false}
      testID="caption-settings"
    >
      <CaptionSettings isLandscape={isLandscape} />
    </BottomSheet>
  );
}

/** The preview stays in view while the fields scroll: above them, or beside them in landscape. */
function CaptionSettings({ isLandscape }: { isLandscape: boolean }) {
  const style = useTheatreSelector((state) => state.captionStyle);
  return (
    <View style={[styles.fill, isLandscape && styles.sideBySide]}>
      <View style={isLandscape && styles.side}>
        <CaptionStylePreview style={style} />
      </View>
      <ScrollView style={styles.fill}>
        <SettingsSectionCard>
          <CaptionsSwitch />
        </SettingsSectionCard>
        <PresetPicker style={style} />
        <StyleTabs style={style} />
      </ScrollView>
    </View>
  );
}

function CaptionsSwitch() {
  const { formatMessage } = useIntl();
  const isAvailable = useTheatreSelector((state) => state.captionsAvailable);
  return (
    <ToggleableSettingsListItem
      title={formatMessage(messages.enabled)}
      subtitle={isAvailable ? undefined : formatMessage(messages.noneYet)}
      enabled={useTheatreSelector((state) => state.captionsEnabled)}
      onToggle={useTheatreSelector((state) => state.setCaptionsEnabled)}
      testID="caption-settings-enabled"
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  sideBySide: { flexDirection: 'row', gap: spacing.s0200 },
  side: { width: '36%' },
});
