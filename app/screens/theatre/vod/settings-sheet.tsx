import { useIntl } from 'react-intl';
import { BottomSheet, SheetPageHeader, useDeferUntilClosed } from '#app/components';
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
  const title = useIntl().formatMessage(PLAYBACK_SETTINGS_TITLE);
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      accessibilityLabel={title}
      header={<SheetPageHeader title={title} onClose={onClose} testID="corvale-vod-settings" />}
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
