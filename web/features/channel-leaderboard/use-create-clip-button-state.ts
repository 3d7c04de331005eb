/*
 * Works out whether the clip button shows, whether it is disabled, its label and its click action.
 * Live status comes first, because the permission is queried only for a live channel. A separate
 * query supplies the stream's id, which the click puts into the editor's address together with the
 * offset into the stream.
 */
import { useQuery } from '@apollo/client/react';
import { useNavigate } from 'react-router';
import { CAN_CREATE_CLIP_QUERY } from '#app/clips/permission';
import { graphql } from '#app/graphql';
import { clock } from '#app/platform';
import { usePageStore } from '#web/platform';
import { clipPermissionText, refusalShowsButton } from './clip-refusals';
import { useLiveStatus } from './use-live-status';

const CHANNEL_STREAM_QUERY = graphql(`
  query PortalClipButtonStream($login: String!) {
    user(login: $login) {
      id
      login
      stream { id }
    }
  }
`);

interface CreateClipButtonState {
  shouldShowButton: boolean;
  /** Whether the button is disabled: the permission is refused, or not yet known. */
  disableButton: boolean;
  /**
   * Reads as the default label while the permission is unknown, because there is no error code
   * yet.
   */
  tooltipText: string;
  /** Opens the clip editor at the stream's current moment. */
  onClick(): void;
}

export function useCreateClipButtonState(
  channelLogin: string | null | undefined,
  channelID: string,
  requesterID: string | null | undefined,
  onClickTracking?: () => void,
): CreateClipButtonState {
  const navigate = useNavigate();
  const isSignedIn = usePageStore((state) => state.currentUser !== null);
  const { isLive, liveSince } = useLiveStatus(channelLogin);
  const user = useQuery(CHANNEL_STREAM_QUERY, { variables: { login: channelLogin ?? '' }, skip: !isSignedIn })
    .data?.user;
  // `cache-and-network` uses a cached answer at once and still asks the service, so an outdated
  // permission gets replaced.
  const permission = useQuery(CAN_CREATE_CLIP_QUERY, {
    variables: { broadcasterID: channelID },
    fetchPolicy: 'cache-and-network',
    skip: !isLive,
  }).data?.canCreateClip;

  function onClick(): void {
    // The two queries answer independently, so the stream's id and its start time are each checked
    // before the address is built. Tracking is skipped too when one is missing.
    if (!channelLogin || !user?.stream || liveSince === null) return;
    const query = new URLSearchParams({
      broadcastID: user.stream.id,
      broadcasterLogin: user.login ?? channelLogin,
      offsetSeconds: String(Math.trunc((clock().now() - liveSince) / 1000)),
    });
    void navigate(`/wv/clips/creation?${query}`);
    onClickTracking?.();
  }

  // An unknown permission doesn't hide the button: it shows as disabled until the answer comes. A
  // refusal hides it unless `refusalShowsButton` keeps it, where equal ids mean that the viewer is
  // the broadcaster.
  const isHidden =
    permission &&
    !permission.isAllowed &&
    !refusalShowsButton(permission.errorCode, requesterID === channelID);
  return {
    shouldShowButton: isSignedIn && isLive && Boolean(user?.stream) && !isHidden,
    disableButton: !permission?.isAllowed,
    tooltipText: clipPermissionText(permission?.errorCode, permission?.requiredFollowingLengthMinutes),
    onClick,
  };
}
