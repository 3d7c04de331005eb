import { useIntl } from 'react-intl';
import { BottomSheet, useDeferUntilClosed } from '#app/components';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import {
  ClosedCaptionsItem,
  CorvaleVodSettingsSections,
  PLAYBACK_SETTINGS_TITLE,
  PlaybackQualitiesSection,
  Section,
} from '../settings/sheet';
import { type QualityOption, useTheatreQualityOptions } from '../video';

export interface VodSettingsSheetProps {
  rate: number;
  onSelectRate(rate: number): void;
  onSelectQuality(option: QualityOption): void;
}

/** A past broadcast's settings: speed, quality and captions. */
export function VodSettingsSheet({ rate, onSelectRate, onSelectQuality }: VodSettingsSheetProps) {
  const store = useTheatreStoreApi();
  const visible = useTheatreSelector((state) => state.settingsOpen);
  const { options, active } = useTheatreQualityOptions();
  const qualityPending = useTheatreSelector((state) => state.qualityPending);
  const onClose = () => store.getState().setSettingsOpen(false);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={useIntl().formatMessage(PLAYBACK_SETTINGS_TITLE)}
      headerActionsEnd={
        <BottomSheet.HeaderCloseAction onPress={onClose} testID="corvale-vod-settings-close" />
      }
      testID="corvale-vod-settings"
    >
      <CorvaleVodSettingsSections playbackRate={rate} onSelectPlaybackRate={onSelectRate} />
      <PlaybackQualitiesSection
        qualities={options}
        activeQuality={active}
        qualityPending={qualityPending}
        onSelectQuality={onSelectQuality}
      />
      <Section>
        <ClosedCaptionsItem
          onOpenCaptionSettings={() => deferUntilClosed(() => store.getState().setCaptionSettingsOpen(true))}
        />
      </Section>
    </BottomSheet>
  );
}
