import { Button } from '#web/core-ui/buttons';
import { Heading, LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { FailureNotice } from '../page-parts';
import type { ChallengeViewProps } from './challenge';
import picture from './nudge.svg';
import { useNudge } from './use-nudge';

const OWNER = { _: 'Nudge' };

const textsOf = (kind: string) =>
  kind === 'pii-nudge'
    ? {
        title: formatMessage('Is this personal information?', OWNER),
        text: formatMessage(
          'Everybody here can read it. Keep addresses and phone numbers to yourself.',
          OWNER,
        ),
      }
    : {
        title: formatMessage('Take a moment', OWNER),
        text: formatMessage('Others may find this hurtful. Do you still want to go ahead?', OWNER),
      };

/** Asks the viewer to think again. The app's landscape styles need the picture in the first of the child `div`s. */
export function Nudge({ challenge, onEnd }: ChallengeViewProps) {
  const { acknowledge, isPending, hasFailed } = useNudge(challenge.id, () => onEnd('Success'));
  const { title, text } = textsOf(challenge.kind);
  return (
    <LayoutBox data-a-target="nudge-container" margin={{ y: 'auto' }} padding={{ y: 2 }} textAlign="center">
      <LayoutBox margin={{ bottom: 2 }}>
        <img src={picture} alt="" width={160} height={160} />
      </LayoutBox>
      <LayoutBox margin={{ bottom: 1 }}>
        <Heading as="h1" size="headline">
          {title}
        </Heading>
      </LayoutBox>
      <LayoutBox margin={{ bottom: 3 }}>
        <TextElement color="alt-2" fontSize="font-size-5">
          {challenge.content || text}
        </TextElement>
      </LayoutBox>
      <LayoutBox display="flex" flexDirection="column" gap={1}>
        {hasFailed && (
          <FailureNotice text={formatMessage('Something went wrong. Please try again.', OWNER)} />
        )}
        <Button size="large" fullWidth onClick={() => onEnd('Dismiss')}>
          {formatMessage('Go back', OWNER)}
        </Button>
        <Button
          size="large"
          fullWidth
          variant="secondary"
          state={isPending ? 'loading' : 'default'}
          onClick={acknowledge}
        >
          {formatMessage('Continue anyway', OWNER)}
        </Button>
      </LayoutBox>
    </LayoutBox>
  );
}
