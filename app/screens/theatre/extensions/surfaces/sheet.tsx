import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import { BottomSheet, useDeferUntilClosed } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { useInstalledExtensions } from '../installed';
import { messages } from './messages';
import { ExtensionsPanel, type ExtensionsPanelProps } from './panel';
import { useReportExtension } from './report';

const DETENT = 70;
const SIDE_WIDTH = 380;

interface ExtensionsSheetProps extends Pick<ExtensionsPanelProps, 'playback' | 'zibsBalance' | 'onBuyZibs'> {
  visible: boolean;
  onClose(): void;
}

/** The channel's extensions. Closing the sheet unloads them, and drops their prompts. */
export function ExtensionsSheet({ visible, onClose, onBuyZibs, ...panel }: ExtensionsSheetProps) {
  const { formatMessage } = useIntl();
  const { width, height } = useWindowDimensions();
  const { viewer, requireLogin } = useChannel();
  const extensions = useInstalledExtensions();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  const report = useReportExtension();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={formatMessage(messages.title)}
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} />}
      scrollable={false}
      initialDetent={DETENT}
      maximumDetent={DETENT}
      avoidKeyboard
      renderAsAboveBreakpoint="side"
      breakpointCondition={() => width > height}
      sideWidth={SIDE_WIDTH}
      testID="extensions-sheet"
    >
      <ExtensionsPanel
        {...panel}
        extensions={extensions}
        onMinimize={onClose}
        onBuyZibs={onBuyZibs && (() => deferUntilClosed(onBuyZibs))}
        onRequireLogin={() => deferUntilClosed(requireLogin)}
        onReport={(installation) =>
          deferUntilClosed(viewer.isLoggedIn ? () => report(installation) : requireLogin)
        }
      />
    </BottomSheet>
  );
}
