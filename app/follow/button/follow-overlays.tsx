/*
 * Places the overlays of a follow button and keeps no state: the caller passes what is visible and
 * how to close it. The menu element is created once and goes either straight into the tree,
 * anchored to the button, or into a slot of the surrounding sheet. The unfollow confirmation is
 * rendered only in a sheet.
 */
import { type AnchorRef, InSheetOverlaySlot } from '#app/components';
import { FollowNotificationMenu, type NotificationLevel } from '../notifications';
import { UnfollowConfirmation } from './unfollow-confirmation';

interface FollowOverlaysProps {
  /** True if the button is inside a sheet, whose overlay layer then renders the menu and the confirmation. */
  inSheet: boolean;
  channelDisplayName: string;
  anchorRef: AnchorRef;
  notificationSetting: NotificationLevel | undefined;
  onNotificationChange(level: NotificationLevel): void;
  showNotificationMenu: boolean;
  closeNotificationMenu(): void;
  /**
   * Has an effect only together with `inSheet`.
   */
  showUnfollowDialog: boolean;
  closeUnfollowDialog(): void;
  onConfirmUnfollow(): void;
  baseTestID: string;
}

/** The follow button's notification menu and, inside a sheet, its unfollow confirmation. */
export function FollowOverlays(props: FollowOverlaysProps) {
  const { inSheet, showNotificationMenu, closeNotificationMenu, baseTestID } = props;
  // Serves as the menu's test ID and as the slot's id, for example
  // `follow-button-notification-menu`.
  const menuId = `${baseTestID}-notification-menu`;
  const menu = (
    <FollowNotificationMenu
      presentation={inSheet ? 'in-sheet' : 'anchored'}
      anchorRef={props.anchorRef}
      currentSetting={props.notificationSetting}
      onChange={props.onNotificationChange}
      visible={showNotificationMenu}
      onClose={closeNotificationMenu}
      testID={menuId}
    />
  );
  // The anchored menu stays mounted and is switched by `visible`, whereas the slot exists only
  // while the menu is shown.
  return (
    <>
      {!inSheet && menu}
      {inSheet && showNotificationMenu && (
        <InSheetOverlaySlot id={menuId} onDismiss={closeNotificationMenu}>
          {menu}
        </InSheetOverlaySlot>
      )}
      {inSheet && (
        <UnfollowConfirmation
          inSheet
          visible={props.showUnfollowDialog}
          channelDisplayName={props.channelDisplayName}
          onConfirm={props.onConfirmUnfollow}
          onClose={props.closeUnfollowDialog}
          testID={`${baseTestID}-unfollow`}
        />
      )}
    </>
  );
}
