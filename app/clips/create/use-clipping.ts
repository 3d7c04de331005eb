import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import type { DocumentType } from '#app/graphql';
import { useFactRead, useKeyedState, useLatestRef, useOnChange, type ViewerId } from '#app/platform';
import { CAN_CREATE_CLIP_QUERY } from '../permission';
import { clipPermissionGuidanceMessage } from './guidance';

type Permission = DocumentType<typeof CAN_CREATE_CLIP_QUERY>['canCreateClip'];

const messages = defineMessages({
  refused: { id: 'CreateClip.refused', defaultMessage: "You can''t clip this stream." },
});

interface ClippingInput {
  channelId: string | undefined;
  isLoggedIn: boolean;
  viewerId: ViewerId;
  /** The permission isn't requested until this is true. */
  isReady: boolean;
  /** The viewer's follow and subscription; a change requests the permission again. */
  standing: string;
  requireLogin(): void;
  openClipPage(): void;
}

export interface Clipping {
  /** The service has refused; a press says why. */
  isRefused: boolean;
  handleCreateClip(): void;
}

/** The viewer's permission to clip a channel, and the clip button's action. While it is unknown, the page decides. */
export function useClipping(input: ClippingInput): Clipping {
  const { channelId, isLoggedIn, viewerId, isReady, standing } = input;
  const client = useApolloClient();
  const subject = `${channelId} ${viewerId}`;
  const latest = useLatestRef({ ...input, subject, intl: useIntl(), addSnackbar: useSnackbar().addSnackbar });
  const [refusal, setRefusal] = useKeyedState<Permission>(subject, null);
  const lastRequest = useRef(0);

  /** Resolves with the refusal or null; with undefined when the request failed or is out of date. */
  const request = useCallback(async (): Promise<Permission | undefined> => {
    const id = ++lastRequest.current;
    const response = await client
      .query({
        query: CAN_CREATE_CLIP_QUERY,
        variables: { broadcasterID: channelId },
        fetchPolicy: 'no-cache',
      })
      .catch(() => null);
    const permission = response?.data?.canCreateClip;
    if (!permission || id !== lastRequest.current || subject !== latest.current.subject) return undefined;
    const next = permission.isAllowed === false ? permission : null;
    setRefusal(next);
    return next;
  }, [client, channelId, subject, latest, setRefusal]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new standing may change the permission
  useEffect(() => {
    if (isReady && channelId && viewerId) void request();
  }, [request, isReady, channelId, viewerId, standing]);
  const later = useFactRead(async () => ({ data: await request() }));
  useOnChange(standing, () => {
    // The service may refuse for a moment what a new follow allows.
    if (refusal) later.startSettled();
  });

  return useMemo(() => {
    let isChecking = false;
    /** A refusal can lapse by itself, as a follow ages: check it again before repeating it. */
    async function recheck(known: NonNullable<Permission>): Promise<void> {
      isChecking = true;
      const fresh = await request();
      isChecking = false;
      const { intl, addSnackbar, openClipPage, subject: current } = latest.current;
      if (current !== subject) return;
      if (fresh === null) return openClipPage();
      const { errorCode, requiredFollowingLengthMinutes } = fresh ?? known;
      const guidance = clipPermissionGuidanceMessage(errorCode, requiredFollowingLengthMinutes, intl);
      addSnackbar({
        type: 'info',
        message: guidance ?? intl.formatMessage(messages.refused),
      });
    }
    return {
      isRefused: refusal !== null,
      handleCreateClip() {
        if (!isLoggedIn) latest.current.requireLogin();
        else if (!refusal) latest.current.openClipPage();
        else if (!isChecking) void recheck(refusal);
      },
    };
  }, [refusal, isLoggedIn, subject, request, latest]);
}
