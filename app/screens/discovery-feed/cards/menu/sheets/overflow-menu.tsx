import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  ConfirmationDialog,
  CoreText,
  defineMessages,
  IconBan,
  IconList,
  IconPlatformShare,
  IconReport,
  IconVisibilityHidden,
  spacing,
  useSheetHandoff,
  useSnackbar,
} from '#app/components';
import { clipboardSetString, useIsOwnChannel, usePlatformOrNull } from '#app/platform';
import type { RecFeedbackItem } from '../rec-feedback';
import { formatStaffDebugInfo, type StaffDebugInfo } from '../staff-debug';
import { ClipToolsGroup } from './clip-tools';
import { MenuGroup, MenuRow } from './menu-rows';
import { SNACKBAR } from './snackbars';
import { type PendingBlock, useBlockChannel } from './use-block';

const messages = defineMessages({
  menu: { id: 'FeedMenu.label', defaultMessage: 'Options for {displayName}' },
  share: { id: 'FeedMenu.share', defaultMessage: 'Share' },
  notInterested: { id: 'FeedMenu.notInterested', defaultMessage: 'Not Interested' },
  report: { id: 'FeedMenu.report', defaultMessage: 'Report {displayName}' },
  block: { id: 'FeedMenu.block', defaultMessage: 'Block {displayName}' },
  blockTitle: { id: 'FeedMenu.blockTitle', defaultMessage: 'Block {displayName}?' },
  blockBody: {
    id: 'FeedMenu.blockBody',
    defaultMessage:
      'Their streams and clips leave your feed, and their messages are hidden from you in chat.',
  },
  blockUnfollows: { id: 'FeedMenu.blockUnfollows', defaultMessage: 'You will also stop following them.' },
  blockConfirm: { id: 'FeedMenu.blockConfirm', defaultMessage: 'Block' },
  copyDebug: { id: 'FeedMenu.copyDebug', defaultMessage: 'Copy Debug Info' },
  copied: { id: 'H0baN8', defaultMessage: 'Copied item debug info' },
  copyFailed: { id: 'FeedMenu.copyFailed', defaultMessage: "Couldn''t copy the debug info." },
  cancel: { id: 'FeedMenu.cancel', defaultMessage: 'Cancel' },
});

interface FeedOverflowMenuProps {
  visible: boolean;
  onClose(): void;
  onClosed(): void;
  channel: { id: string; name: string; isFollowing: boolean };
  recFeedbackItem?: RecFeedbackItem;
  onShare(): void;
  onNotInterested(): void;
  onReport(): void;
  onBlocked?(): void;
  /** Opens the past broadcast that a clip was cut from. Leave it out if that no longer exists. */
  onWatchFullVideo?(): void;
  getStaffDebugInfo?(): StaffDebugInfo;
}

/** The actions on one feed item. */
export function FeedOverflowMenu(props: FeedOverflowMenuProps) {
  const { visible, onClose, onClosed, channel, recFeedbackItem, onBlocked, getStaffDebugInfo } = props;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const isLoggedIn = usePlatformOrNull()?.session.isLoggedIn;
  const isOwnChannel = useIsOwnChannel(channel.id);
  const blockChannel = useBlockChannel(recFeedbackItem?.trackingLocation);
  const handoff = useSheetHandoff<PendingBlock>({ controlledVisible: visible, onRequestClose: onClose });
  const pendingBlock = handoff.activeTarget;
  const confirmed = useRef<PendingBlock | null>(null);
  const name = { displayName: channel.name };

  /** Ignores a press that lands while the menu closes. */
  const whileOpen = (action: () => void) => () => visible && action();

  async function confirmBlock(): Promise<void> {
    // A ref, because a double tap can arrive before the dialog has rendered closed.
    if (!pendingBlock || confirmed.current === pendingBlock) return;
    confirmed.current = pendingBlock;
    if (await blockChannel(pendingBlock)) onBlocked?.();
  }

  async function copyDebugInfo(info: StaffDebugInfo): Promise<void> {
    onClose();
    const isCopied = await clipboardSetString(formatStaffDebugInfo(info));
    const message = formatMessage(isCopied ? messages.copied : messages.copyFailed);
    addSnackbar({ ...SNACKBAR, type: isCopied ? 'info' : 'error', message });
  }

  return (
    <>
      <BottomSheet
        visible={visible}
        onClose={onClose}
        onClosed={() => {
          handoff.onClosed();
          onClosed();
        }}
        accessibilityLabel={formatMessage(messages.menu, name)}
      >
        <View style={styles.groups} testID="feed-overflow-menu">
          {recFeedbackItem?.type === 'clip' && (
            <ClipToolsGroup onWatchFullVideo={props.onWatchFullVideo} onClose={onClose} />
          )}
          <MenuGroup>
            <MenuRow
              label={formatMessage(messages.share)}
              icon={IconPlatformShare}
              onPress={whileOpen(props.onShare)}
              testID="feed-overflow-share"
            />
            <MenuRow
              label={formatMessage(messages.notInterested)}
              icon={IconVisibilityHidden}
              onPress={whileOpen(props.onNotInterested)}
              testID="feed-overflow-not-interested"
            />
            {getStaffDebugInfo && (
              <MenuRow
                label={formatMessage(messages.copyDebug)}
                icon={IconList}
                onPress={whileOpen(() => void copyDebugInfo(getStaffDebugInfo()))}
                testID="feed-overflow-copy-debug"
              />
            )}
          </MenuGroup>
          {isLoggedIn && !isOwnChannel && (
            <MenuGroup>
              <MenuRow
                danger
                label={formatMessage(messages.report, name)}
                icon={IconReport}
                onPress={whileOpen(props.onReport)}
                testID="feed-overflow-report"
              />
              <MenuRow
                danger
                label={formatMessage(messages.block, name)}
                icon={IconBan}
                onPress={whileOpen(() =>
                  handoff.requestHandoff({
                    id: channel.id,
                    name: channel.name,
                    wasFollowing: channel.isFollowing,
                  }),
                )}
                testID="feed-overflow-block"
              />
            </MenuGroup>
          )}
          <MenuGroup>
            <MenuRow
              centered
              label={formatMessage(messages.cancel)}
              onPress={onClose}
              testID="feed-overflow-cancel"
            />
          </MenuGroup>
        </View>
      </BottomSheet>
      <ConfirmationDialog
        show={pendingBlock !== null}
        title={formatMessage(messages.blockTitle, name)}
        actionButtonProps={{
          label: formatMessage(messages.blockConfirm),
          variant: 'destructive',
          onAction: () => void confirmBlock(),
        }}
        onRequestClose={handoff.clearTarget}
        testID="feed-block-dialog"
      >
        <View style={styles.dialogBody}>
          <CoreText color="alt">{formatMessage(messages.blockBody)}</CoreText>
          {pendingBlock?.wasFollowing && (
            <CoreText color="alt">{formatMessage(messages.blockUnfollows)}</CoreText>
          )}
        </View>
      </ConfirmationDialog>
    </>
  );
}

const styles = StyleSheet.create({
  groups: { gap: spacing.s0150 },
  dialogBody: { gap: spacing.s0200 },
});
