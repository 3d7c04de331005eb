/*
 * Files and withdraws a viewer's unban request through two mutations, turns refusal codes into
 * localized text, and shows the snackbar that can take a filed request back. When a mutation
 * throws, its outcome is unknown, so both calls read the viewer's last request and decide from
 * that. A refusal is no exception: filing returns it inside the payload, and withdrawing resolves
 * with false. The reason text travels through the snackbar's closure, so that a successful undo
 * can put it back into the form.
 */
import type { ApolloClient } from '@apollo/client';
import type { IntlShape } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, type SnackbarSpec } from '#app/components';
import { graphql } from '#app/graphql';
import { findChange, rememberViewer } from '#app/platform';
import { unbanRequestsDisabledMessages, unbanRequestUndoMessages } from '../unban-messages';
import { foldFiledUnbanRequest, LAST_UNBAN_REQUEST_QUERY, readLastUnbanRequest } from '../unban-requests';

export const CREATE_UNBAN_REQUEST_MUTATION = graphql(`
  mutation CreateUnbanRequest($input: CreateUnbanRequestInput!) {
    createUnbanRequest(input: $input) {
      unbanRequest {
        id
        status
        createdAt
      }
      error {
        code
      }
    }
  }
`);

export const CANCEL_UNBAN_REQUEST_MUTATION = graphql(`
  mutation CancelUnbanRequest($input: CancelUnbanRequestInput!) {
    cancelUnbanRequest(input: $input) {
      unbanRequest {
        id
        status
      }
      error {
        code
      }
    }
  }
`);

const errors = defineMessages({
  ALREADY_CREATED: {
    id: 'UnbanRequest.alreadyCreated',
    defaultMessage:
      'You have already submitted a request. Moderators will review your previously submitted request.',
  },
  NOT_BANNED: {
    id: 'UnbanRequest.notBanned',
    defaultMessage: 'You are not currently banned from this channel. Refresh the page to rejoin chat.',
  },
  TOO_SOON_SINCE_BAN: {
    id: 'UnbanRequest.tooSoon',
    defaultMessage: 'You have to wait a bit to request an unban. Try again soon!',
  },
  FAILED_MODERATION: {
    id: 'UnbanRequest.failedModeration',
    defaultMessage: "Your request reason may conflict with Vexora's moderation policy.",
  },
  UNKNOWN: {
    id: 'UnbanRequest.failed',
    defaultMessage: 'Something went wrong while submitting your request. Please try again later.',
  },
});

/**
 * A Map finds its own entries and nothing inherited, so a code such as "constructor" also falls
 * through to the UNKNOWN text.
 */
const ERROR_TEXTS = new Map(
  Object.entries({ ...errors, UNBAN_REQUESTS_DISABLED: unbanRequestsDisabledMessages.requestsDisabled }),
);

export const localizedUnbanRequestErrorMessage = (intl: IntlShape, code = 'UNKNOWN'): string =>
  intl.formatMessage(ERROR_TEXTS.get(code) ?? errors.UNKNOWN);

const lastRequestOf = (channelID: string) => [{ query: LAST_UNBAN_REQUEST_QUERY, variables: { channelID } }];

/** Reads the viewer's last request after a response was lost. The service may have done as asked. */
async function readAfterLoss(client: ApolloClient, channelID: string, error: unknown) {
  const { data } = await readLastUnbanRequest(client, channelID);
  // Without `self` the answer says nothing about the request, so the first error goes on. A null
  // `lastUnbanRequest` is different: it is a real answer and is returned.
  if (!data?.channel?.self) throw error;
  return data.channel.self.lastUnbanRequest;
}

/** Files an unban request, and resolves with the mutation's payload. */
export async function createUnbanRequest(client: ApolloClient, channelID: string, requesterMessage: string) {
  // Taken before the first await, so that the check after the response compares with the viewer
  // who started the request.
  const isSameViewer = rememberViewer();
  try {
    const { data } = await client.mutate({
      mutation: CREATE_UNBAN_REQUEST_MUTATION,
      variables: { input: { channelID, requesterMessage } },
      // A response that isn't cached also arrives after a log-out. Otherwise the text would wait to be sent again.
      fetchPolicy: 'no-cache',
      refetchQueries: lastRequestOf(channelID),
    });
    const payload = data?.createUnbanRequest;
    // The request is folded in only for the viewer who sent it. The payload is returned either
    // way, with its `error` if the service refused.
    if (payload?.unbanRequest && isSameViewer())
      foldFiledUnbanRequest(client, channelID, payload.unbanRequest);
    return payload;
  } catch (error) {
    // A request that is pending now counts as the one that was filed. A last request with status
    // CANCELED, for example, gives null here, and the mutation's error is thrown again below.
    const unbanRequest = await findChange(async () => {
      const last = await readAfterLoss(client, channelID, error);
      return last?.status === 'PENDING' ? last : null;
    });
    if (!unbanRequest) throw error;
    return { unbanRequest, error: null };
  }
}

/** Withdraws an unban request, and resolves with whether the service did. */
export async function cancelUnbanRequest(
  client: ApolloClient,
  channelID: string,
  id: string,
): Promise<boolean> {
  try {
    const { data } = await client.mutate({
      mutation: CANCEL_UNBAN_REQUEST_MUTATION,
      variables: { input: { id } },
      refetchQueries: lastRequestOf(channelID),
    });
    const payload = data?.cancelUnbanRequest;
    // Missing data, a missing request and an `error` beside the request each give false.
    return Boolean(payload?.unbanRequest && !payload.error);
  } catch (error) {
    return findChange(async () => {
      const last = await readAfterLoss(client, channelID, error);
      // For id "a", a last request "b" or none at all counts as withdrawn, and so does "a" once it
      // is CANCELED. While "a" is still PENDING the result is false.
      return last?.id !== id || last.status === 'CANCELED';
    });
  }
}

export type OnAppealFiled = (appeal: { requestId: string; reason: string }) => void;

interface UndoInput {
  intl: IntlShape;
  addSnackbar(spec: SnackbarSpec): string;
  removeSnackbar(id: string): void;
  /**
   * Takes just the request's id, so the caller has to bind the client and the channel.
   */
  cancelUnbanRequest(requestId: string): Promise<boolean>;
  reopenForm(reason: string): void;
}

/** Confirms a filed request in a snackbar, whose "Undo" withdraws it and brings the text back. */
export function makeOnAppealFiled({
  intl,
  addSnackbar,
  removeSnackbar,
  cancelUnbanRequest,
  reopenForm,
}: UndoInput): OnAppealFiled {
  const text = (name: keyof typeof unbanRequestUndoMessages) =>
    intl.formatMessage(unbanRequestUndoMessages[name]);
  return ({ requestId, reason }) => {
    // Belongs to one filed request and is never reset, so after a failed cancel the same action
    // does nothing more.
    let isPressed = false;
    async function undo(): Promise<void> {
      // A second cancel would be refused, and report a failure after the success.
      if (isPressed) return;
      isPressed = true;
      // `snackbarId` is declared further down. That works because a press comes after
      // `addSnackbar` has returned; calling `undo` before then would throw a ReferenceError.
      removeSnackbar(snackbarId);
      // A rejected cancel becomes false, so a lost connection and a refusal end in the same error
      // snackbar. The form opens again only once the request is withdrawn.
      if (await cancelUnbanRequest(requestId).catch(() => false)) reopenForm(reason);
      else addSnackbar({ message: text('cancelFailed'), type: 'error' });
    }
    const action = { label: text('undo'), onPress: undo };
    const snackbarId = addSnackbar({
      message: text('submitted'),
      type: 'info',
      duration: SNACKBAR_DURATION.longest,
      action,
    });
  };
}
