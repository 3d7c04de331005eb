/*
 * Puts together a moderator's view of one chatter in one channel: a header, the sanctions and the
 * log. The subject query turns the two logins into IDs, and the channel's ID then feeds the
 * moderator status and the access check. A chain of early returns settles sign-in, loading,
 * failure, permission and unknown accounts before any of the content mounts.
 */
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { allowsFailedFields } from '#app/graphql';
import { LayoutBox } from '#web/core-ui/layout';
import { formatDisplayNameWithLogin, usePageStore } from '#web/platform';
import { BadgeSetsIndex } from '../../chat-line';
import { PageLoading } from '../../page-parts';
import { AccessDenied, LoadFailed, NotFound, SignInRequired } from '../page-states';
import { useModeratorStatus } from '../status';
import { ChatterHeader } from './chatter-header';
import { ChatterLog } from './chatter-log';
import { MOD_LOGS_SUBJECT_QUERY } from './operations';
import { Sanctions } from './sanctions';
import { useModLogsAccess } from './use-mod-logs-access';

const SUBJECT_CONTEXT = allowsFailedFields('badges', 'channel.broadcastBadges');

/** One chatter's history in a channel, for its moderators. */
export function ModLogs({ channelLogin, userLogin }: { channelLogin: string; userLogin: string }) {
  const isSignedIn = usePageStore((state) => state.currentUser !== null);
  const { data, loading, error } = useQuery(MOD_LOGS_SUBJECT_QUERY, {
    variables: { channelLogin, userLogin },
    skip: !isSignedIn,
    context: SUBJECT_CONTEXT,
  });
  const { badges: globalBadges, channel, target } = data ?? {};
  const status = useModeratorStatus({ channelID: channel?.id });
  const access = useModLogsAccess({ channelID: channel?.id });
  const channelBadges = channel?.broadcastBadges;
  // Rebuilt only when a badge list or the login changes, so the log gets the same index on other
  // renders. Both lists are undefined until the query has data.
  const badges = useMemo(
    () => new BadgeSetsIndex(globalBadges, channelBadges, channelLogin),
    [globalBadges, channelBadges, channelLogin],
  );

  // Has to come first: the skipped query leaves `channel` undefined, and a signed-out visitor
  // could otherwise end up at the message for an unknown channel.
  if (!isSignedIn || status.isSignedOut) return <SignInRequired />;
  if (loading || status.loading || access.loading) return <PageLoading />;
  if (error || status.hasFailed || access.hasFailed) return <LoadFailed />;
  if (!channel) return <NotFound what="channel" />;
  // The owner passes whatever the setting says, while a moderator needs the channel's setting too.
  // This precedes the check of `target`, so a visitor without access sees the same page whether or
  // not the chatter exists.
  if (!access.isOwner && !(status.isModerator && access.modsCanAccessVCML)) return <AccessDenied />;
  if (!target) return <NotFound what="user" />;

  const ids = { channelID: channel.id, targetID: target.id };
  // The key remounts everything below for another channel or chatter, so no state of the previous
  // log carries over.
  return (
    <LayoutBox key={`${channel.id}/${target.id}`} display="flex" flexDirection="column" flexGrow={1} gap={2}>
      <ChatterHeader
        target={target}
        channelID={channel.id}
        channelName={channel.displayName ?? channelLogin}
      />
      <Sanctions
        {...ids}
        targetLogin={target.login ?? userLogin}
        targetName={formatDisplayNameWithLogin(target.login, target.displayName, true)}
      />
      <ChatterLog {...ids} badges={badges} />
    </LayoutBox>
  );
}
