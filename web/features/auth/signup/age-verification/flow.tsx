import { useEffect, useEffectEvent, useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { FormGroup, Input } from '#web/core-ui/forms';
import { SourceIconNotificationWarning } from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import { ThemeScope } from '#web/core-ui/theme';
import { formatMessage } from '#web/platform';
import { PageMessage } from '../../../page-parts';
import { AuthLayout } from '../../core';
import { useAgeVerificationTracking } from './tracking';

const OWNER = { _: 'AgeVerification' };

const MIN_AGE = 13;
const MAX_AGE = 120;

export type AgeVerificationStep = 'workflow' | 'pass' | 'fail';

export interface AgeVerificationFlowProps {
  backButton: { label: string; onClick(): void };
  trackingContext: { location: string };
  onStepChanged(step: AgeVerificationStep): void;
  /** Called with the date of birth, an ISO date, once the viewer has passed the check. */
  onVerificationPassed(birthday: string): void;
}

/** Whole years since an ISO date, by the viewer's own calendar. NaN for anything else. */
function ageOf(birthday: string): number {
  const [born, today] = [new Date(`${birthday}T00:00`), new Date()];
  const isBirthdayAhead = (today.getMonth() - born.getMonth() || today.getDate() - born.getDate()) < 0;
  return today.getFullYear() - born.getFullYear() - Number(isBirthdayAhead);
}

/** Asks for the date of birth, and turns away who is too young. */
export function AgeVerificationFlow({
  backButton,
  trackingContext,
  onStepChanged,
  onVerificationPassed,
}: AgeVerificationFlowProps) {
  const track = useAgeVerificationTracking(trackingContext.location);
  const [step, setStep] = useState<AgeVerificationStep>('workflow');
  const [birthday, setBirthday] = useState('');
  const [isInvalid, setIsInvalid] = useState(false);

  function enter(next: AgeVerificationStep): void {
    setStep(next);
    track(next);
    onStepChanged(next);
  }
  const start = useEffectEvent(() => enter('workflow'));
  useEffect(() => start(), []);

  function check(): void {
    const age = ageOf(birthday);
    if (!(age >= 0 && age <= MAX_AGE)) setIsInvalid(true);
    else if (age < MIN_AGE) enter('fail');
    else {
      enter('pass');
      onVerificationPassed(birthday);
    }
  }

  const back = (
    <Button variant="text" size="large" fullWidth onClick={backButton.onClick}>
      {backButton.label}
    </Button>
  );
  if (step === 'fail') {
    return (
      <LayoutBox display="flex" flexDirection="column" flexGrow={1} padding={2}>
        <PageMessage
          icon={SourceIconNotificationWarning}
          title={formatMessage("You can't sign up yet", OWNER)}
          text={formatMessage(
            'You must be at least {age} years old to have an account.',
            { age: MIN_AGE },
            OWNER,
          )}
        >
          {back}
        </PageMessage>
      </LayoutBox>
    );
  }
  return (
    <ThemeScope theme="light" display="flex" style={{ flexGrow: 1 }}>
      <AuthLayout
        title={formatMessage('Confirm your age', OWNER)}
        text={formatMessage('Nobody else sees your date of birth.', OWNER)}
        onSubmit={check}
      >
        <FormGroup
          label={formatMessage('Date of birth', OWNER)}
          hint={isInvalid && formatMessage('Please enter a valid date.', OWNER)}
          hintLines={1}
          status={isInvalid ? 'error' : undefined}
        >
          <Input
            type="date"
            size="large"
            autoComplete="bday"
            autoFocus
            value={birthday}
            onChange={(event) => {
              setBirthday(event.target.value);
              setIsInvalid(false);
            }}
          />
        </FormGroup>
        <Button type="submit" size="large" fullWidth>
          {formatMessage('Confirm', OWNER)}
        </Button>
        {back}
      </AuthLayout>
    </ThemeScope>
  );
}
