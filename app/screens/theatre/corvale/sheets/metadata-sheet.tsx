import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  defineMessages,
  spacing,
  useDeferUntilClosed,
  useIsLargeAccessibilityText,
} from '#app/components';
import { hostNavigation } from '#app/host';
import { useLogger } from '#app/platform';
import { hasCclDisclosureTag, useBrandedContentDisclosure } from '#app/screens/shared/content-labels/tags';
import { type TheatreChannel, useTheatreSelector } from '#app/theatre-session';
import { useOpenCollaborationSheet } from '../collaboration';
import {
  CorvaleSupportActionRow,
  type CorvaleSupportInputs,
  resolveCorvaleSupportButtons,
} from '../identity';
import { useCorvaleMetadataSheetOpen, useCorvaleMetadataSheetStore } from '../stores';
import { CorvaleStreamMetadataBody } from './metadata-body';

const messages = defineMessages({
  title: { id: 'StreamDetails.title', defaultMessage: 'Stream details' },
});

interface CorvaleSheetActionsProps {
  channel: TheatreChannel;
  support: CorvaleSupportInputs;
}

function CorvaleSheetActions({ channel, support }: CorvaleSheetActionsProps) {
  const buttons = resolveCorvaleSupportButtons(
    { ...support.supportButtonState, isFollowing: support.isFollowing },
    { isExpanded: true, isLargeAccessibilityText: useIsLargeAccessibilityText() },
  );
  if (buttons.length === 0) return null;
  return (
    <CorvaleSupportActionRow
      channel={channel}
      support={support}
      buttons={buttons}
      overlayPresentation="in-sheet"
    />
  );
}

interface CorvaleMetadataSheetProps extends CorvaleSheetActionsProps {
  hasBrandedContent: boolean;
  trackCclClick(action: string): void;
  onOpenViewerList(): void;
}

/** The stream's details and the full row of support buttons. Whatever it leads to opens after it has closed. */
export function CorvaleMetadataSheet({
  channel,
  support,
  hasBrandedContent,
  trackCclClick,
  onOpenViewerList,
}: CorvaleMetadataSheetProps) {
  const { formatMessage } = useIntl();
  const [isCovered, setCovered] = useState(false);
  const logger = useLogger();
  const isOpen = useCorvaleMetadataSheetOpen();
  const close = useCorvaleMetadataSheetStore((state) => state.close);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: isOpen, onClose: close });
  const openCollaborationSheet = useOpenCollaborationSheet();
  const openDisclosure = useTheatreSelector((state) => state.setOpenDisclosure);
  const branded = useBrandedContentDisclosure({
    channelId: channel.id,
    streamId: channel.stream?.id,
    hasBrandedContent,
    isVisible: isOpen,
  });

  /** Opens a screen of the host, with the stream playing on in the mini player. */
  const leaveFor = (route: 'openChannelProfile' | 'openCategory' | 'openTag', target: string) =>
    deferUntilClosed(() => {
      hostNavigation.minimizeTheatre();
      if (!hostNavigation[route](target))
        logger.log('warn', `[Theatre] The host has no ${route} (${target}).`);
    });
  const afterClose = (open: CorvaleSupportInputs['onOpenGift']) => (commerceSessionId: string) =>
    deferUntilClosed(() => open?.(commerceSessionId));
  function onPressBranded(): void {
    branded.trackClick();
    deferUntilClosed(() => openDisclosure('paidPromotion'));
  }
  function onPressCcl(): void {
    trackCclClick('expand_disclosure');
    deferUntilClosed(() => openDisclosure('ccl'));
  }

  return (
    <BottomSheet
      visible={isOpen}
      onClose={close}
      onClosed={onClosed}
      accessibilityLabel={formatMessage(messages.title)}
      testID="corvale-metadata-sheet"
    >
      <View style={[styles.content, isCovered && styles.roomForOverlay]}>
        <CorvaleStreamMetadataBody
          channel={channel}
          onPressChannel={() => leaveFor('openChannelProfile', channel.login ?? '')}
          onPressCategory={(category) => leaveFor('openCategory', category)}
          onPressTag={(name) => leaveFor('openTag', name)}
          onPressCollaborators={() => deferUntilClosed(openCollaborationSheet)}
          onPressViewers={() => deferUntilClosed(onOpenViewerList)}
          onPressBranded={branded.showBranded ? onPressBranded : undefined}
          onPressCcl={hasCclDisclosureTag(channel, false) ? onPressCcl : undefined}
        />
        <CorvaleSheetActions
          channel={channel}
          support={{
            ...support,
            onOverlayOpenChange: setCovered,
            onOpenSubscribe: afterClose(support.onOpenSubscribe),
            onOpenGift: afterClose(support.onOpenGift),
          }}
        />
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { justifyContent: 'space-between', gap: spacing.s0200 },
  // The follow button's menu and confirmation are rendered inside the sheet.
  roomForOverlay: { minHeight: 280 },
});
