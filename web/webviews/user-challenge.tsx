import { PageColumn } from '#web/features/page-parts';
import { ChallengeFlow, parseChallenge } from '#web/features/user-challenge';
import { type PageProps, withPageTracking } from '#web/platform';

function UserChallengePage({ location: { hash } }: PageProps) {
  return (
    <PageColumn>
      <ChallengeFlow key={hash} challenge={parseChallenge(hash)} />
    </PageColumn>
  );
}

export default withPageTracking('UserChallengePage', {
  location: 'user_challenge',
  autoReportInteractive: true,
})(UserChallengePage);
