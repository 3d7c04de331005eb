import { refetchFailedQueries } from '#app/graphql';
import { Button } from '#web/core-ui/buttons';
import { SourceIconLock, SourceIconSearchNoResults, SourceIconWarning } from '#web/core-ui/icons';
import { AccessDeniedPlaceholder, LayoutBox } from '#web/core-ui/layout';
import { formatMessage, getGraphQLClient, isInNativeApp, promptSignIn } from '#web/platform';
import { PageMessage } from '../../page-parts';

const OWNER = { _: 'ModerationPage' };

export function SignInRequired() {
  return (
    <PageMessage icon={SourceIconLock} title={formatMessage('Log in to moderate', OWNER)}>
      {!isInNativeApp() && (
        <Button size="large" onClick={() => promptSignIn('Moderation')}>
          {formatMessage('Log in', OWNER)}
        </Button>
      )}
    </PageMessage>
  );
}

/** The error state of a page, with a button that retries all of the page's failed queries. */
export function LoadFailed() {
  return (
    <PageMessage icon={SourceIconWarning} title={formatMessage('This page could not be loaded', OWNER)}>
      <Button size="large" onClick={() => refetchFailedQueries(getGraphQLClient())}>
        {formatMessage('Try again', OWNER)}
      </Button>
    </PageMessage>
  );
}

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
