/*
 * Renders one party of a shared-ban request as a clickable chip with avatar and name.
 */
import { Avatar } from '#web/core-ui/images';
import { ClickableArea, LayoutBox } from '#web/core-ui/layout';
import { formatDisplayNameWithLogin } from '#web/platform';
import type { SharedBanRequest } from './requests';

interface SharedBanRequestUserChipProps {
  /** Which party of the request to show. */
  type: 'requester' | 'requested';
  /**
   * Only the two users are needed, so a caller can pass an object without the request's id or
   * state.
   */
  request: Pick<SharedBanRequest, 'requestingUser' | 'requestedUser'>;
  onClick(): void;
}

export function SharedBanRequestUserChip({ type, request, onClick }: SharedBanRequestUserChipProps) {
  const user = type === 'requester' ? request.requestingUser : request.requestedUser;
  // The click handler is wrapped so that the caller's function gets no event argument. A null
  // login becomes undefined for the avatar, while the name formatter receives it unchanged.
  return (
    <ClickableArea borderRadius="medium" onClick={() => onClick()}>
      <LayoutBox as="span" display="block" background="alt" borderRadius="medium" padding={1}>
        <LayoutBox as="span" display="inline-flex" verticalAlign="middle" margin={{ right: 1 }}>
          <Avatar size={24} src={user.profileImageURL} alt="" userLogin={user.login ?? undefined} />
        </LayoutBox>
        {formatDisplayNameWithLogin(user.login, user.displayName)}
      </LayoutBox>
    </ClickableArea>
  );
}
