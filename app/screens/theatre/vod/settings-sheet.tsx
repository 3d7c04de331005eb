import { useDeferUntilClosed } from '#app/components';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import {
  ClosedCaptionsItem,
  CorvaleVodSettingsSections,
  PagedSettingsSheet,
  PlaybackQualitiesSection,
  Section,
  SleepTimerEntryRow,
  useSleepTimerPage,
} from '../settings/sheet';
import { type QualityOption, useTheatreQualityOptions } from '../video';

export interface VodSettingsSheetProps {
  rate: number;
  onSelectRate(rate: number): void;
  onSelectQuality(option: QualityOption): void;
}

/** A past broadcast's settings: speed, quality, captions and the sleep timer. */
export function VodSettingsSheet({ rate, onSelectRate, onSelectQuality }: VodSettingsSheetProps) {
  const store = useTheatreStoreApi();
  const visible = useTheatreSelector((state) => state.settingsOpen);
  const { options, active } = useTheatreQualityOptions();
  const qualityPending = useTheatreSelector((state) => state.qualityPending);
  const onClose = () => store.getState().setSettingsOpen(false);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  const sleepTimer = useSleepTimerPage();
  return (
    <PagedSettingsSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      subPages={{ sleepTimer }}
      testID="corvale-vod-settings"
    >
      {(openPage) => (
        <>
          <CorvaleVodSettingsSections playbackRate={rate} onSelectPlaybackRate={onSelectRate} />
          <PlaybackQualitiesSection
            qualities={options}
            activeQuality={active}
            qualityPending={qualityPending}
            onSelectQuality={onSelectQuality}
          />
          <Section>
            <ClosedCaptionsItem
              onOpenCaptionSettings={() =>
                deferUntilClosed(() => store.getState().setCaptionSettingsOpen(true))
              }
            />
          </Section>
          <Section>
            <SleepTimerEntryRow onPress={() => openPage('sleepTimer')} />
          </Section>
        </>
      )}
    </PagedSettingsSheet>
  );
}
