import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { BottomSheet, type BottomSheetProps, useDeferUntilClosed } from '#app/components';
import { useChannel, useChatHandle, useTheatreSelector } from '#app/theatre-session';
import { ChattersListSheet, type ChattersListSheetProps } from './list';
import { messages } from './messages';

const DETENT = 70;

export function CommunityChattersSheet({
  visible,
  onClose,
  onClosed,
  ...list
}: Pick<BottomSheetProps, 'visible' | 'onClose' | 'onClosed'> & ChattersListSheetProps) {
  const { formatMessage } = useIntl();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={formatMessage(messages.title)}
      scrollable={false}
      initialDetent={DETENT}
      maximumDetent={DETENT}
    >
      <ChattersListSheet {...list} />
    </BottomSheet>
  );
}

/** The theatre's Community sheet. A name in it leads to the viewer card. */
export function TheatreChattersSheet() {
  const { login: channelLogin } = useChannel();
  const { openViewerCard } = useChatHandle();
  const isOpen = useTheatreSelector((state) => state.communityOpen);
  const setOpen = useTheatreSelector((state) => state.setCommunityOpen);
  const onClose = () => setOpen(false);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: isOpen, onClose });
  const onPressChatter = useCallback(
    (login: string) => deferUntilClosed(() => openViewerCard(login)),
    [deferUntilClosed, openViewerCard],
  );
  return (
    <CommunityChattersSheet
      visible={isOpen}
      onClose={onClose}
      onClosed={onClosed}
      channelLogin={channelLogin}
      onPressChatter={onPressChatter}
      testID="community-chatters"
    />
  );
}
