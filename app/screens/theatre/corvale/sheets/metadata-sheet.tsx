import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, defineMessages, spacing, useDeferUntilClosed } from '#app/components';
import { hostNavigation } from '#app/host';
import { useLogger } from '#app/platform';
import { hasCclDisclosureTag, useBrandedContentDisclosure } from '#app/screens/shared/content-labels/tags';
import { type TheatreChannel, useTheatreSelector } from '#app/theatre-session';
import { useOpenCollaborationSheet } from '../../metadata';
import { useLiveTheatre } from '../../state';
import { CorvaleSupportActionRow, useCorvaleSupportButtons } from '../identity';
import { useCorvaleMetadataSheetOpen, useCorvaleMetadataSheetStore } from '../stores';
import { CorvaleStreamMetadataBody } from './metadata-body';

const messages = defineMessages({
  title: { id: 'StreamDetails.title', defaultMessage: 'Stream details' },
});

/** The stream's details and the full row of support buttons. Whatever it leads to opens after it has closed. */
export function CorvaleMetadataSheet({ channel }: { channel: TheatreChannel }) {
  const { hasBrandedContent } = useLiveTheatre('channel').gateSource;
  const { trackCclClick } = useLiveTheatre('gates');
  const { openViewerList } = useLiveTheatre('actions');
  const buttons = useCorvaleSupportButtons({ isExpanded: true });
  const { formatMessage } = useIntl();
  const [isCovered, setCovered] = useState(false);
  const logger = useLogger();
  const isOpen = useCorvaleMetadataSheetOpen();
  const close = useCorvaleMetadataSheetStore((state) => state.close);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: isOpen, onClose: close });
  const openCollaborationSheet = useOpenCollaborationSheet();
  const openDisclosure = useTheatreSelector((state) => state.setOpenDisclosure);
  const branded = useBrandedContentDisclosure({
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
          onPressViewers={() => deferUntilClosed(openViewerList)}
          onPressBranded={branded.showBranded ? onPressBranded : undefined}
          onPressCcl={hasCclDisclosureTag(channel, false) ? onPressCcl : undefined}
        />
        {buttons.length > 0 && (
          <CorvaleSupportActionRow
            channel={channel}
            buttons={buttons}
            overlayPresentation="in-sheet"
            onOverlayOpenChange={setCovered}
            openPanel={deferUntilClosed}
          />
        )}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { justifyContent: 'space-between', gap: spacing.s0200 },
  // The follow button's menu and confirmation are rendered inside the sheet.
  roomForOverlay: { minHeight: 280 },
});
