/*
 * Lays out the first page of the live theatre's settings sheet as a column of sections, from video
 * quality down to stats. It reads the player, chat and theatre state through hooks and hands each
 * section the values and callbacks it needs, keeping no state of its own. A row can lead away in
 * two ways: `onOpenPage` swaps the sheet's content for a sub-page, while `deferUntilClosed` closes
 * the sheet before login, caption settings or chat settings open. Picking a quality does neither
 * and acts on the player while the sheet stays open.
 */
import { useIntl } from 'react-intl';
import { links, noop } from '#app/platform';
import {
  useCanOpenChatSettings,
  useChannel,
  useChatHandle,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { PlaybackSpeedEntryRow } from '../../dvr';
import { useLandscapeChatModeShortcuts } from '../../layout';
import { useLiveTheatre } from '../../state';
import { useTheatreQualityOptions } from '../../video';
import { ChatModeShortcutsSection, ChatSection } from './chat';
import { ExternalPlaybackOptionsSection } from './external-playback';
import { Section } from './layout';
import { OVERLAY_PAGE_TITLE } from './overlay-page';
import { PlaybackQualitiesSection, UnavailableQualityText } from './quality';
import { SleepTimerEntryRow } from './sleep-timer';
import { StatsSection } from './stats';
import { CorvaleVideoLayoutSection } from './video-layout';
import { ViewingOptionsSection } from './viewing-options';

/**
 * `PlaybackSettingsSheet` keys its `subPages` by these names, so a new name here needs an entry
 * there before a row can open it.
 */
export type SubPage = 'speed' | 'sleep-timer' | 'overlay';

interface MainPageProps {
  onOpenPage(page: SubPage): void;
  /** Closes the sheet, then runs an action that opens another sheet or screen. */
  deferUntilClosed(action: () => void): void;
}

/** The settings of the sheet's first page. Mounted only while they show. */
export function MainPage({ onOpenPage, deferUntilClosed }: MainPageProps) {
  const { formatMessage } = useIntl();
  const store = useTheatreStoreApi();
  const { requireLogin } = useChannel();
  const chat = useChatHandle();
  const canOpenChatSettings = useCanOpenChatSettings();
  // The ref is read when a quality is pressed, not at render. With no player attached at that
  // moment, the press selects nothing.
  const { playerRef } = useLiveTheatre('playback');
  const { options, active, unavailableReason } = useTheatreQualityOptions();
  const qualityPending = useTheatreSelector((state) => state.qualityPending);
  // Null while no rewound content is loaded, which hides the speed row below. With content it is
  // the rate itself, so a rate of 1.5 shows the row with 1.5.
  const rewindRate = useTheatreSelector((state) => state.dvrContent && state.dvrPlaybackRate);
  // `cycleableModes` also decides whether the chat section offers the overlay page: that entry
  // needs 'one-chat' among the modes.
  const { cycleableModes, enabledModes, toggleModeEnabled } = useLandscapeChatModeShortcuts();
  return (
    <>
      <PlaybackQualitiesSection
        qualities={options}
        activeQuality={active}
        qualityPending={qualityPending}
        onSelectQuality={(option) => playerRef.current?.selectQuality(option)}
      >
        {unavailableReason && (
          <UnavailableQualityText
            unavailableReason={unavailableReason}
            onUnavailableQualityLoginPress={() => deferUntilClosed(requireLogin)}
            onUnavailableQualityLinkPress={(url) => links().openURL(url).catch(noop)}
          />
        )}
      </PlaybackQualitiesSection>
      <CorvaleVideoLayoutSection />
      {rewindRate !== null && (
        <Section>
          <PlaybackSpeedEntryRow rate={rewindRate} onPress={() => onOpenPage('speed')} />
        </Section>
      )}
      <ViewingOptionsSection
        onOpenCaptionSettings={() => deferUntilClosed(() => store.getState().setCaptionSettingsOpen(true))}
      />
      <ExternalPlaybackOptionsSection />
      <ChatSection
        showOverlayEntry={cycleableModes.includes('one-chat')}
        overlayCustomizationsLabel={formatMessage(OVERLAY_PAGE_TITLE)}
        onOpenOverlayCustomizations={() => onOpenPage('overlay')}
        onOpenChatSettings={canOpenChatSettings ? () => deferUntilClosed(chat.openSettings) : undefined}
      />
      <ChatModeShortcutsSection
        cycleableModes={cycleableModes}
        enabledModes={enabledModes}
        onToggle={toggleModeEnabled}
      />
      <Section>
        <SleepTimerEntryRow onPress={() => onOpenPage('sleep-timer')} />
      </Section>
      <StatsSection />
    </>
  );
}
