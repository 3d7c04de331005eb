import { endpoints, noop } from '#app/platform';
import { Button, CoreLink } from '#web/core-ui/buttons';
import { FormGroup, LabeledControlRow, TextArea } from '#web/core-ui/forms';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { FailureNotice, PageForm, PageIntro, SignInButton } from '../page-parts';
import type { ReportReason, ReportTarget } from './operations';
import type { ReportSubject } from './subject';
import { useReportForm } from './use-report-form';

const OWNER = { _: 'ReportForm' };
const MAX_DESCRIPTION_LENGTH = 500;

interface ReportFormProps {
  subject: ReportSubject;
  target: ReportTarget;
  reasons: readonly ReportReason[];
  onSent(): void;
}

export function ReportForm({ subject, target, reasons, onSent }: ReportFormProps) {
  const form = useReportForm({ subject, targetID: target.id, reasons, onSent });
  const needsDescription = form.reason?.needsDescription ?? false;
  return (
    <PageForm onSubmit={form.send}>
      <PageIntro title={formatMessage('What happened?', OWNER)}>
        {formatMessage("{name} won't be told who sent this report.", { name: target.name }, OWNER)}
      </PageIntro>
      <LayoutBox role="radiogroup" aria-label={formatMessage('Reason', OWNER)}>
        {reasons.map((reason) => (
          <LabeledControlRow
            key={reason.id}
            type="radio"
            name="reason"
            hint={reason.hint}
            checked={reason.id === form.reason?.id}
            // A change during the request would be lost with the form.
            onChange={form.isSending ? noop : () => form.setReason(reason)}
          >
            {reason.text}
          </LabeledControlRow>
        ))}
      </LayoutBox>
      <FormGroup
        label={
          needsDescription ? formatMessage('Details', OWNER) : formatMessage('Details (optional)', OWNER)
        }
        required={needsDescription}
        showCharacterCount={{ maxLength: MAX_DESCRIPTION_LENGTH }}
      >
        <TextArea
          rows={3}
          noResize
          readOnly={form.isSending}
          value={form.description}
          onChange={(event) => form.setDescription(event.target.value)}
        />
      </FormGroup>
      {form.failure && <FailureNotice text={form.failure} />}
      <Button
        type="submit"
        size="large"
        fullWidth
        disabled={!form.canSend}
        state={form.isSending ? 'loading' : 'default'}
      >
        {formatMessage('Send report', OWNER)}
      </Button>
      {form.needsSignIn && <SignInButton origin="ReportChannel" variant="secondary" fullWidth />}
      <TextElement fontSize="font-size-6" textAlign="center">
        <CoreLink linkTo={`${endpoints().site}/community-guidelines`} targetBlank externalLinkIcon>
          {formatMessage('Community guidelines', OWNER)}
        </CoreLink>
      </TextElement>
    </PageForm>
  );
}
