import { useEffect } from 'react';
import { useCurrentUser, useHasBeenNonMember } from '#app/graphql/viewer';
import { clock, createViewerStore, REGISTERED_MS, useKeyedState, useViewerVisit } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { useChannel, useChannelRecord } from '#app/theatre-session';
import { useLiveTheatre } from '../state';

/**
 * The channels to which the viewer had no subscription earlier in this run. The feed's card of such a channel keeps its stream
 * from then, and hands it to the theatre.
 */
const useUnsubscribedLogins = createViewerStore(() => ({ logins: new Set<string>() }));

/** Whether the viewer has paid for watching without ads, but the stream may have begun with a token that doesn't say so. */
export function useIsNewlyAdFree(): boolean {
  const { login, viewer } = useChannel();
  const hasNimbo = useCurrentUser(viewer.isLoggedIn)?.hasNimbo === true;
  const self = useChannelRecord()?.self;
  const isSubscribed = Boolean(self?.subscriptionBenefit);
  const isUnsubscribed = self != null && !isSubscribed;
  const hasBeenUnsubscribed = useUnsubscribedLogins(({ logins }) => logins.has(login));
  useEffect(() => {
    if (isUnsubscribed)
      useUnsubscribedLogins.setState(({ logins }) => ({ logins: new Set(logins).add(login) }));
  }, [isUnsubscribed, login]);
  // Nimbo can be bought in the feed, whose cards have tokens for all their streams.
  const hasBeenNonMember = useHasBeenNonMember();
  // It goes on through a login, so it can have begun with a guest's token, or with that of another account.
  const visit = useViewerVisit();
  const [firstVisit] = useKeyedState(login, viewer.isLoggedIn ? visit : null);
  const isOthersToken = viewer.isLoggedIn && visit !== firstVisit;
  return (
    (hasNimbo && (hasBeenNonMember || isOthersToken)) ||
    (isSubscribed && (hasBeenUnsubscribed || isOthersToken))
  );
}

const MAX_RELOADS = 2;

/**
 * Ends the ads for a viewer who has just paid for that, or who has and logs in. The playback token says who gets ads, and a stream
 * goes on with the one that it began with. So the next load gets a new one, and if an ad plays before that, the stream is loaded
 * again. What issues the token may learn of a purchase later than what names it: if ads still come, there is a second try.
 */
export function useAdFreeRecheck(): void {
  const { refreshToken, restart } = useLiveTheatre('playback');
  const isAdPlaying = useIsAdPlaying();
  const isNewlyAdFree = useIsNewlyAdFree();
  const [reloads, setReloads] = useKeyedState(useChannel().login, 0);
  useEffect(() => {
    if (isNewlyAdFree) refreshToken();
  }, [isNewlyAdFree, refreshToken]);
  useEffect(() => {
    if (!isNewlyAdFree || !isAdPlaying || reloads === MAX_RELOADS) return;
    const reload = () => {
      setReloads(reloads + 1);
      restart();
    };
    if (reloads === 0) return reload();
    const timer = clock().setTimeout(reload, REGISTERED_MS);
    return () => clock().clearTimeout(timer);
  }, [isNewlyAdFree, isAdPlaying, reloads, setReloads, restart]);
}
