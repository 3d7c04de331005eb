/*
 * Supplies the messages that stand in for a whole moderation page when it can't be shown. Each
 * component adds its wording to a shared layout, and the caller decides which one applies. Only
 * the failed load offers a retry; it works through the GraphQL client, so callers needn't hand
 * over their queries.
 */
import { refetchFailedQueries } from '#app/graphql';
import { SourceIconLock, SourceIconSearchNoResults } from '#web/core-ui/icons';
import { AccessDeniedPlaceholder, LayoutBox } from '#web/core-ui/layout';
import { formatMessage, getGraphQLClient } from '#web/platform';
import { PageFailure, PageMessage, PageSignIn } from '../../page-parts';

const OWNER = { _: 'ModerationPage' };

export const SignInRequired = () => (
  <PageSignIn title={formatMessage('Log in to moderate', OWNER)} origin="Moderation" />
);

/** The error state of a page, with a button that retries all of the page's failed queries. */
export const LoadFailed = () => (
  <PageFailure
    title={formatMessage('This page could not be loaded', OWNER)}
    onRetry={() => refetchFailedQueries(getGraphQLClient())}
  />
);

/**
 * Each case has a complete sentence of its own, so a translation doesn't depend on a noun fitted
 * into a gap.
 */
export function NotFound({ what }: { what: 'channel' | 'user' }) {
  return (
    <PageMessage
      icon={SourceIconSearchNoResults}
      title={
        what === 'channel'
          ? formatMessage("We can't find this channel", OWNER)
          : formatMessage("We can't find this user", OWNER)
      }
      text={formatMessage('The account may have been renamed or deleted.', OWNER)}
    />
  );
}

/**
 * The automatic vertical margins centre the placeholder if its parent is a flex column with height
 * to spare.
 */
export function AccessDenied() {
  return (
    <LayoutBox margin={{ y: 'auto' }}>
      <AccessDeniedPlaceholder
        icon={SourceIconLock}
        description={formatMessage("You don't have permission to see this page in this channel.", OWNER)}
      />
    </LayoutBox>
  );
}
