import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Animated } from 'react-native';
import { BottomSheet, defineMessages, useDeferUntilClosed } from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';
import { PlaybackSpeedSubview, usePlaybackSpeedTitle } from '../../dvr';
import { MainPage, type SubPage } from './main-page';
import { ChatOverlayCustomizationsSection, OVERLAY_PAGE_TITLE } from './overlay-page';
import { PageScroll } from './page-scroll';
import { useSheetPageTransition } from './page-transition';
import { useReportFlow } from './report-flow';
import { ChannelSettingsReportSection } from './report-section';
import { ReportSurfaces } from './report-surfaces';
import { SLEEP_TIMER_TITLE, SleepTimerSubview } from './sleep-timer';

const messages = defineMessages({
  title: { id: 'PlaybackSettings.title', defaultMessage: 'Playback Settings' },
});

export const PLAYBACK_SETTINGS_TITLE = messages.title;

/** The live theatre's settings: the main page, its sub-pages, and the report surfaces that it leads to. */
export function PlaybackSettingsSheet() {
  const { formatMessage } = useIntl();
  const visible = useTheatreSelector((state) => state.settingsOpen);
  const setOpen = useTheatreSelector((state) => state.setSettingsOpen);
  const close = () => setOpen(false);
  const deferred = useDeferUntilClosed({ show: visible, onClose: close });
  const report = useReportFlow({ visible, onClose: close, deferUntilClosed: deferred.deferUntilClosed });

  const [page, setPage] = useState<SubPage | 'main'>('main');
  const mainOffset = useRef(0);
  const { pageTransitionStyle, runPageTransition, resetPageTransition } = useSheetPageTransition();
  const openPage = (next: SubPage) => runPageTransition(1, () => setPage(next));
  const goBack = () => runPageTransition(-1, () => setPage('main'));
  const title = {
    main: formatMessage(messages.title),
    speed: usePlaybackSpeedTitle(),
    'sleep-timer': formatMessage(SLEEP_TIMER_TITLE),
    overlay: formatMessage(OVERLAY_PAGE_TITLE),
  }[page];

  function onClosed(): void {
    setPage('main');
    mainOffset.current = 0;
    resetPageTransition();
    deferred.onClosed();
    report.onSheetClosed();
  }

  const isMain = page === 'main';
  return (
    <>
      <BottomSheet
        visible={visible}
        onClose={close}
        onClosed={onClosed}
        title={title}
        onBack={isMain ? undefined : goBack}
        headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={close} testID="playback-settings-close" />}
        scrollable={false}
        bodyExtendsBelowSafeArea
        testID="playback-settings"
      >
        <PageScroll key={page} offsetRef={isMain ? mainOffset : undefined}>
          <Animated.View style={pageTransitionStyle}>
            {isMain && (
              <>
                <MainPage onOpenPage={openPage} deferUntilClosed={deferred.deferUntilClosed} />
                <ChannelSettingsReportSection hasGuests={report.guests.length > 0} onSelect={report.select} />
              </>
            )}
            {page === 'speed' && <SpeedPage onDone={goBack} />}
            {page === 'sleep-timer' && <SleepTimerSubview onDone={goBack} />}
            {page === 'overlay' && <ChatOverlayCustomizationsSection onDone={goBack} />}
          </Animated.View>
        </PageScroll>
      </BottomSheet>
      <ReportSurfaces {...report} />
    </>
  );
}

function SpeedPage({ onDone }: { onDone(): void }) {
  const rate = useTheatreSelector((state) => state.dvrPlaybackRate);
  const setRate = useTheatreSelector((state) => state.setDvrPlaybackRate);
  return <PlaybackSpeedSubview rate={rate} onSelect={setRate} onDone={onDone} />;
}
