import { useMutation } from '@apollo/client/react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { IDENTITY_MENU_ACTION as ACTION, type TrackIdentityInteraction } from '../analytics';
import type { DisplayBadge } from './badge-image';
import {
  DESELECT_CHANNEL_BADGE_MUTATION,
  SELECT_CHANNEL_BADGE_MUTATION,
  SELECT_GLOBAL_BADGE_MUTATION,
  SELECT_ROLE_BADGE_MUTATION,
} from './operations';

const IDENTITY_REFETCH_QUERIES = ['ChatIdentity'];
const REFETCH = { refetchQueries: IDENTITY_REFETCH_QUERIES };

const badgeEditorMessages = defineMessages({
  unableToSelect: { id: 'BadgeEditor.unableToSelect', defaultMessage: 'Unable to select channel badge.' },
  unableToDeselect: {
    id: 'BadgeEditor.unableToDeselect',
    defaultMessage: 'Unable to deselect channel badge.',
  },
  unableToChange: { id: 'BadgeEditor.unableToChange', defaultMessage: 'Unable to change your badge.' },
});

interface Settlement<Result> {
  errorMessage: MessageDescriptor;
  succeeded(result: Result): boolean | undefined;
  onSuccess(): void;
}

/** Ends a badge write with `onSuccess` or a snackbar, also when the page has closed meanwhile. */
function useSettleBadgeMutation() {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  return async function settleBadgeMutation<Result>(
    request: Promise<Result>,
    { errorMessage, succeeded, onSuccess }: Settlement<Result>,
  ): Promise<void> {
    if (await request.then(succeeded, () => false)) onSuccess();
    else addSnackbar({ message: formatMessage(errorMessage), type: 'error' });
  };
}

const inputOf = ({ setID, version }: DisplayBadge) => ({
  badgeSetID: setID ?? '',
  badgeSetVersion: version || null,
});

/** The write's expected result, which shows at once: a switch must not jump back until the service responds. */
const channelBadgePayload = (channelID: string, badge: DisplayBadge | null) =>
  ({
    __typename: 'ChannelBadgePayload',
    isSuccessful: true,
    channel: {
      __typename: 'User',
      id: channelID,
      self: {
        __typename: 'UserSelfConnection',
        selectedBadge: badge && { __typename: 'Badge', id: badge.id },
      },
    },
  }) as const;

export function useChannelBadgeWrites(
  current: DisplayBadge | undefined,
  channelID: string,
  trackInteraction: TrackIdentityInteraction,
) {
  const settle = useSettleBadgeMutation();
  const [select] = useMutation(SELECT_CHANNEL_BADGE_MUTATION, REFETCH);
  const [deselect] = useMutation(DESELECT_CHANNEL_BADGE_MUTATION, REFETCH);
  return {
    selectBadge: (badge: DisplayBadge) =>
      settle(
        select({
          variables: { input: { ...inputOf(badge), channelID } },
          optimisticResponse: { selectChannelBadge: channelBadgePayload(channelID, badge) },
        }),
        {
          errorMessage: badgeEditorMessages.unableToSelect,
          succeeded: ({ data }) => data?.selectChannelBadge?.isSuccessful,
          onSuccess: () =>
            current
              ? trackInteraction(ACTION.channelBadgeClick, current.title, badge.title)
              : trackInteraction(ACTION.customChannelBadgeToggle, 'false', 'true'),
        },
      ),
    deselectBadge: () =>
      settle(
        deselect({
          variables: { input: { channelID } },
          optimisticResponse: { deselectChannelBadge: channelBadgePayload(channelID, null) },
        }),
        {
          errorMessage: badgeEditorMessages.unableToDeselect,
          succeeded: ({ data }) => Boolean(data?.deselectChannelBadge),
          onSuccess: () => trackInteraction(ACTION.customChannelBadgeToggle, 'true', 'false'),
        },
      ),
  };
}

/** Returns the write of the badge worn everywhere; null takes that badge off. */
export function useGlobalBadgeWrite(
  current: DisplayBadge | undefined,
  trackInteraction: TrackIdentityInteraction,
) {
  const settle = useSettleBadgeMutation();
  const [select] = useMutation(SELECT_GLOBAL_BADGE_MUTATION, REFETCH);
  return (badge: DisplayBadge | null) =>
    settle(select({ variables: { input: badge ? inputOf(badge) : {} } }), {
      errorMessage: badgeEditorMessages.unableToChange,
      succeeded: ({ data }) => data?.selectGlobalBadge?.isSuccessful,
      onSuccess: () => trackInteraction(ACTION.badgeClick, current?.title, badge?.title),
    });
}

export function useRoleBadgeWrite(
  current: DisplayBadge | undefined,
  channelID: string,
  trackInteraction: TrackIdentityInteraction,
) {
  const settle = useSettleBadgeMutation();
  const [select] = useMutation(SELECT_ROLE_BADGE_MUTATION, REFETCH);
  return (badge: DisplayBadge) =>
    settle(select({ variables: { input: { ...inputOf(badge), channelID } } }), {
      errorMessage: badgeEditorMessages.unableToChange,
      succeeded: ({ data }) => data?.selectChannelRoleBadge?.isSuccessful,
      onSuccess: () => trackInteraction(ACTION.channelRoleBadgeClick, current?.title, badge.title),
    });
}
