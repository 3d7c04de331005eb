/*
 * Lets the viewer choose one of the stream's guests and then reports that guest. A press on a row
 * hands the guest to `useSheetHandoff`, which asks the parent to close this sheet. Once the sheet
 * reports that it has closed, the guest becomes the active target and the wizard appears in its
 * place.
 */
import { useIntl } from 'react-intl';
import {
  BottomSheet,
  defineMessages,
  SettingsDisclosure,
  SettingsListItem,
  SettingsSectionCard,
  useSheetHandoff,
} from '#app/components';
import { ReportWizard } from '#app/portal/report';
import type { CollaboratorGuest } from '#app/screens/shared/collaboration/guests';

const messages = defineMessages({
  title: { id: 'ReportGuests.title', defaultMessage: 'Who do you want to report?' },
});

interface ReportGuestsSheetProps {
  visible: boolean;
  onClose(): void;
  channelId: string;
  guests: readonly CollaboratorGuest[];
}

/** Lists the stream's guests, and opens the report wizard for the chosen one. */
export function ReportGuestsSheet({ visible, onClose, channelId, guests }: ReportGuestsSheetProps) {
  const { formatMessage } = useIntl();
  // The chosen guest lives in this hook's state, so the parent has to keep the component mounted
  // after `visible` turns false. Unmounting it then would drop the guest before the wizard could
  // show.
  const handoff = useSheetHandoff<CollaboratorGuest>({ controlledVisible: visible, onRequestClose: onClose });
  // The wizard is mounted while a guest is active, and closing it clears the target, so each
  // report starts with a new wizard.
  const reported = handoff.activeTarget;
  return (
    <>
      <BottomSheet
        visible={visible}
        onClose={onClose}
        onClosed={handoff.onClosed}
        title={formatMessage(messages.title)}
        testID="report-guests-sheet"
      >
        <SettingsSectionCard>
          {guests.map((guest) => (
            <SettingsListItem
              key={guest.id}
              title={guest.displayName}
              trailingElement={<SettingsDisclosure />}
              onPress={() => handoff.requestHandoff(guest)}
              testID={`report-guest-${guest.login}`}
            />
          ))}
        </SettingsSectionCard>
      </BottomSheet>
      {reported && (
        <ReportWizard
          visible
          onClose={handoff.clearTarget}
          targetUserID={reported.id}
          channelID={channelId}
          channelDisplayName={reported.displayName}
          contentType="USER_REPORT"
        />
      )}
    </>
  );
}
