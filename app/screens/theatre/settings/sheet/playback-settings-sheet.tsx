/*
 * Connects the paged settings sheet to the theatre store's `settingsOpen` flag and supplies its
 * pages. The main page and the report section share the first page, and each can ask for something
 * that must wait until the sheet is gone. The close event therefore feeds both the deferred
 * actions and the report flow. The report surfaces sit beside the sheet rather than in it, so they
 * can show after it has closed.
 */
import { useIntl } from 'react-intl';
import { useDeferUntilClosed } from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';
import { PlaybackSpeedSubview, usePlaybackSpeedTitle } from '../../dvr';
import { MainPage } from './main-page';
import { ChatOverlayCustomizationsSection, OVERLAY_PAGE_TITLE } from './overlay-page';
import { PagedSettingsSheet } from './paged-sheet';
import { useReportFlow } from './report-flow';
import { ChannelSettingsReportSection } from './report-section';
import { ReportSurfaces } from './report-surfaces';
import { useSleepTimerPage } from './sleep-timer';

/** The live theatre's settings, and the report surfaces that they lead to. */
export function PlaybackSettingsSheet() {
  const { formatMessage } = useIntl();
  const visible = useTheatreSelector((state) => state.settingsOpen);
  const setOpen = useTheatreSelector((state) => state.setSettingsOpen);
  const close = () => setOpen(false);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose: close });
  const report = useReportFlow({ visible, onClose: close, deferUntilClosed });
  // Two of the entries call hooks, so this object has to be built on every render, even while the
  // sheet is hidden.
  const subPages = {
    speed: {
      title: usePlaybackSpeedTitle(),
      content: (onDone: () => void) => <SpeedPage onDone={onDone} />,
    },
    'sleep-timer': useSleepTimerPage(),
    overlay: {
      title: formatMessage(OVERLAY_PAGE_TITLE),
      content: (onDone: () => void) => <ChatOverlayCustomizationsSection onDone={onDone} />,
    },
  };
  return (
    <>
      <PagedSettingsSheet
        visible={visible}
        onClose={close}
        onClosed={() => {
          // Both calls are needed: the first releases an action such as login, the second lets a
          // chosen report target open.
          onClosed();
          report.onSheetClosed();
        }}
        subPages={subPages}
        testID="playback-settings"
      >
        {(openPage) => (
          <>
            <MainPage onOpenPage={openPage} deferUntilClosed={deferUntilClosed} />
            <ChannelSettingsReportSection hasGuests={report.guests.length > 0} onSelect={report.select} />
          </>
        )}
      </PagedSettingsSheet>
      <ReportSurfaces {...report} />
    </>
  );
}

/**
 * Subscribes to the rate in its own component, so a rate change while this page shows does not by
 * itself render the whole sheet again.
 */
function SpeedPage({ onDone }: { onDone(): void }) {
  const rate = useTheatreSelector((state) => state.dvrPlaybackRate);
  const setRate = useTheatreSelector((state) => state.setDvrPlaybackRate);
  return <PlaybackSpeedSubview rate={rate} onSelect={setRate} onDone={onDone} />;
}
