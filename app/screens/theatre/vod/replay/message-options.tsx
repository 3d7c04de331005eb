import { useState } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { BottomSheet, BottomSheetItem, useDeferUntilClosed, useSnackbar } from '#app/components';
import { useAppNavigation } from '#app/navigation';
import { clipboardSetString, usePlatform } from '#app/platform';
import { ReportWizard } from '#app/portal/report';
import { BlockChannelConfirmDialog } from '../../settings/sheet';
import type { ReplayLine } from '../data';
import { messages } from './messages';
import { replayLineText } from './rules';

const SheetAction = ({ label, onPress, testID }: { label: string; onPress(): void; testID: string }) => (
  <BottomSheetItem accessibilityRole="menuitem" accessibilityLabel={label} onPress={onPress} testID={testID}>
    {label}
  </BottomSheetItem>
);

export interface MessageOptionsProps {
  line: ReplayLine;
  visible: boolean;
  channelId: string;
  onClose(): void;
}

const TEST_ID = 'corvale-chat-replay-options';

/** The options of a replayed message: copy it, report or block its author. */
export function MessageOptions({ line, visible, channelId, onClose }: MessageOptionsProps) {
  const { id, commenterId, commenterDisplayName: name } = line;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { isLoggedIn, userId } = usePlatform().session;
  const navigation = useAppNavigation();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  const [step, setStep] = useState<'report' | 'block' | null>(null);

  async function copy(): Promise<void> {
    onClose();
    const isCopied = await clipboardSetString(replayLineText(line));
    const message = formatMessage(isCopied ? messages.copied : messages.copyFailed);
    addSnackbar({ type: isCopied ? 'success' : 'error', message });
  }
  const open = (next: 'report' | 'block') => () =>
    deferUntilClosed(() => (isLoggedIn ? setStep(next) : navigation.navigate('Login')));

  return (
    <>
      <BottomSheet
        visible={visible}
        onClose={onClose}
        onClosed={onClosed}
        title={formatMessage(messages.options)}
        headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} testID={`${TEST_ID}-close`} />}
        testID={TEST_ID}
      >
        <View accessibilityRole="menu">
          <SheetAction label={formatMessage(messages.copy)} onPress={copy} testID={`${TEST_ID}-copy`} />
          {commenterId !== '' &&
            commenterId !== userId &&
            (['report', 'block'] as const).map((action) => (
              <SheetAction
                key={action}
                label={formatMessage(messages[action], { name })}
                onPress={open(action)}
                testID={`${TEST_ID}-${action}`}
              />
            ))}
        </View>
      </BottomSheet>
      <ReportWizard
        visible={step === 'report'}
        onClose={() => setStep(null)}
        targetUserID={commenterId}
        channelDisplayName={name}
        contentType="CHAT_REPORT"
        contentID={id}
        channelID={channelId}
      />
      <BlockChannelConfirmDialog
        show={step === 'block'}
        onClose={() => setStep(null)}
        channelId={commenterId}
        name={name}
        body={formatMessage(messages.blockBody, { name })}
      />
    </>
  );
}
