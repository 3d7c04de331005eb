import { type ReactNode, useRef } from 'react';
import { useIntl } from 'react-intl';
import { ChatIdentityNimboTray, useChatIdentityNimboUpsell } from '#app/commerce/nimbo';
import { BottomSheet, SheetPageScroll, useDeferUntilClosed } from '#app/components';
import { useKeyedState, useTrack, useViewerVisit } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { useTheatreChatCoordinationContext } from '../room';
import {
  type ChangeSettings,
  ChatSettingsSheetContext,
  type ChatSettingsSheetValue,
  type SettingsPage,
  type SheetSettings,
} from './context';
import { messages } from './messages';
import { SETTINGS_SECTIONS } from './sections';
import { trackSettingsChange } from './tracking';

export interface ChatSettingsSheetProps {
  visible: boolean;
  onClose(): void;
  settings: SheetSettings;
  onChange: ChangeSettings;
  /** The sections of the stage that holds the chat. */
  containerSections?: ReactNode;
}

/** The viewer's chat settings: a list of sections, and the pages that they open. */
export function ChatSettingsSheet(props: ChatSettingsSheetProps) {
  const { visible, onClose, settings } = props;
  const { formatMessage } = useIntl();
  const channelId = useChannel().id;
  const track = useTrack();
  // The next viewer may not open the same pages.
  const [openedPages, setPages] = useKeyedState<readonly SettingsPage[]>(useViewerVisit(), []);
  const { isModerator } = useTheatreChatCoordinationContext();
  const pages = openedPages.filter((page) => isModerator || !page.isForModerators);
  if (pages.length < openedPages.length) setPages(pages);
  const listOffset = useRef(0);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  const nimbo = useChatIdentityNimboUpsell(onClose);

  const sheet: ChatSettingsSheetValue = {
    settings,
    onChange(change) {
      trackSettingsChange(track, change, settings, channelId);
      props.onChange(change);
    },
    openPage: (page) => setPages([...pages, page]),
    goBack: () => setPages(pages.slice(0, -1)),
    deferUntilClosed,
    openNimboTray: nimbo.requestOpen,
  };

  const page = pages.at(-1);
  return (
    <>
      <BottomSheet
        visible={visible}
        onClose={onClose}
        onClosed={() => {
          setPages([]);
          listOffset.current = 0;
          onClosed();
          nimbo.onSheetClosed();
        }}
        title={formatMessage(page?.title ?? messages.title)}
        onBack={page && sheet.goBack}
        headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} testID="chat-settings-close" />}
        scrollable={false}
        bodyExtendsBelowSafeArea
        testID="chat-settings"
      >
        <ChatSettingsSheetContext value={sheet}>
          <SheetPageScroll key={pages.length} offsetRef={page ? undefined : listOffset}>
            {page ? (
              <page.Body />
            ) : (
              <>
                {Object.entries(SETTINGS_SECTIONS).map(([name, Section]) => (
                  <Section key={name} />
                ))}
                {props.containerSections}
              </>
            )}
          </SheetPageScroll>
        </ChatSettingsSheetContext>
      </BottomSheet>
      <ChatIdentityNimboTray {...nimbo.trayProps} />
    </>
  );
}
