/*
 * Renders the top of a chatter's log page: avatar, name, the channel the logs belong to, and a
 * menu for reporting the chatter. The button and the menu share one dialog state, which the report
 * item closes when clicked.
 */
import { CoreIconButton } from '#web/core-ui/buttons';
import { SourceIconMore } from '#web/core-ui/icons';
import { Avatar } from '#web/core-ui/images';
import { Heading, TextElement, TextRow } from '#web/core-ui/layout';
import { DropDownMenu } from '#web/core-ui/menus';
import { formatDisplayNameWithLogin, formatMessage, useDialogState } from '#web/platform';
import { ReportMenuItem } from '../../report';
import type { LogTarget } from './operations';

const OWNER = { _: 'ModLogs' };

interface ChatterHeaderProps {
  target: LogTarget;
  /**
   * The channel whose chat is shown, not the chatter's own. It goes into the report as context,
   * while the menu item's `channelID` is the id of the reported chatter.
   */
  channelID: string;
  channelName: string;
}

export function ChatterHeader({ target, channelID, channelName }: ChatterHeaderProps) {
  const { anchorProps, dialogProps, close } = useDialogState();
  const menuLabel = formatMessage('More options', OWNER);
  // Turns a null login into undefined for the avatar, the report item and the name formatter.
  const login = target.login ?? undefined;
  return (
    <TextRow
      as="header"
      start={<Avatar alt="" size={48} src={target.profileImageURL} userLogin={login} />}
      end={
        <>
          <CoreIconButton icon={SourceIconMore} size="large" aria-label={menuLabel} {...anchorProps} />
          <DropDownMenu {...dialogProps} aria-label={menuLabel} options={{ placement: 'bottom-end' }}>
            <ReportMenuItem
              channelID={target.id}
              channelLogin={login}
              reportContext={{ contentType: 'USER_REPORT', channelID, trackingContext: 'mod_logs' }}
              onClick={close}
            />
          </DropDownMenu>
        </>
      }
    >
      <Heading as="h1">{formatDisplayNameWithLogin(login, target.displayName)}</Heading>
      <TextElement color="alt-2" fontSize="font-size-6">
        {formatMessage('Mod logs in the chat of {channelName}', { channelName }, OWNER)}
      </TextElement>
    </TextRow>
  );
}
