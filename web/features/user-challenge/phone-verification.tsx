import { getCountries, getCountryCallingCode } from 'libphonenumber-js/min';
import { useMemo } from 'react';
import { Button } from '#web/core-ui/buttons';
import { FormGroup, Input, Select } from '#web/core-ui/forms';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage, usePageStore } from '#web/platform';
import { AuthHeading } from '../auth';
import { PageForm, SignInButton } from '../page-parts';
import type { ChallengeViewProps } from './challenge';
import { type PhoneFlow, usePhoneVerification } from './use-phone-verification';

const OWNER = { _: 'PhoneVerification' };
/** What the longest error takes on a phone. */
const ERROR_LINES = 2;
const FIELD = { flexGrow: 1, flexBasis: '24rem', minWidth: 0 } as const;

export function PhoneVerification({ challenge, onEnd }: ChallengeViewProps) {
  const flow = usePhoneVerification(challenge, () => onEnd('Success'));
  if (flow.sentTo) return <CodeStep flow={flow} />;
  return <NumberStep flow={flow} isRepeat={challenge.kind === 'reverify-phone'} />;
}

function countryOptions(locale: string) {
  // Older web views can't name countries; they get the codes.
  const names = Intl.DisplayNames && new Intl.DisplayNames(locale, { type: 'region' });
  const { compare } = new Intl.Collator(locale);
  return getCountries()
    .map((code) => ({ code, name: names?.of(code) ?? code }))
    .sort((a, b) => compare(a.name, b.name))
    .map(({ code, name }) => (
      // Isolated as left-to-right, or an Arabic page would show the plus after the digits.
      <option key={code} value={code}>{`${name} (\u2066+${getCountryCallingCode(code)}\u2069)`}</option>
    ));
}

function NumberStep({ flow, isRepeat }: { flow: PhoneFlow; isRepeat: boolean }) {
  const locale = usePageStore((state) => state.locale);
  const countries = useMemo(() => countryOptions(locale), [locale]);
  const title = isRepeat
    ? formatMessage('Verify your phone number again', OWNER)
    : formatMessage('Verify your phone number', OWNER);
  return (
    <PageForm onSubmit={flow.sendCode}>
      <AuthHeading
        title={title}
        text={formatMessage(
          "This keeps bots out. We'll text you a code, and nobody else sees your number.",
          OWNER,
        )}
      />
      {/* Side by side on a phone held sideways. */}
      <LayoutBox display="flex" flexWrap="wrap" gap={2}>
        <FormGroup {...FIELD} label={formatMessage('Country', OWNER)}>
          <Select size="large" value={flow.country} onChange={(event) => flow.setCountry(event.target.value)}>
            {countries}
          </Select>
        </FormGroup>
        <FormGroup
          {...FIELD}
          label={formatMessage('Phone number', OWNER)}
          hint={flow.error}
          hintLines={ERROR_LINES}
          status={flow.error ? 'error' : undefined}
        >
          <Input
            type="tel"
            size="large"
            autoComplete="tel-national"
            value={flow.digits}
            onChange={(event) => flow.setDigits(event.target.value)}
          />
        </FormGroup>
      </LayoutBox>
      <Button
        type="submit"
        size="large"
        fullWidth
        disabled={!flow.digits.trim()}
        state={flow.isPending ? 'loading' : 'default'}
      >
        {formatMessage('Send code', OWNER)}
      </Button>
      {flow.needsSignIn && <SignInButton origin="UserChallenge" variant="secondary" fullWidth />}
    </PageForm>
  );
}

function CodeStep({ flow }: { flow: PhoneFlow }) {
  const resentHint = flow.wasSentAgain && !flow.code && formatMessage('A new code is on its way.', OWNER);
  return (
    <PageForm onSubmit={flow.confirm}>
      <AuthHeading
        title={formatMessage('Enter the code', OWNER)}
        // Isolated as left-to-right, or a right-to-left text would reverse the number's groups.
        text={formatMessage(
          'We sent six digits to {number}.',
          { number: `\u2066${flow.sentTo}\u2069` },
          OWNER,
        )}
      />
      <FormGroup
        label={formatMessage('Code', OWNER)}
        hint={flow.error ?? resentHint}
        hintLines={ERROR_LINES}
        status={flow.error ? 'error' : undefined}
      >
        <Input
          size="large"
          inputMode="numeric"
          autoComplete="one-time-code"
          autoFocus
          value={flow.code}
          onChange={(event) => flow.setCode(event.target.value)}
        />
      </FormGroup>
      <Button
        type="submit"
        size="large"
        fullWidth
        disabled={!flow.canConfirm}
        state={flow.isPending ? 'loading' : 'default'}
      >
        {formatMessage('Verify', OWNER)}
      </Button>
      {flow.needsSignIn && <SignInButton origin="UserChallenge" variant="secondary" fullWidth />}
      <LayoutBox display="flex" flexWrap="wrap" justifyContent="center" gap={1}>
        <Button variant="text" disabled={flow.isPending} onClick={flow.sendCode}>
          {formatMessage('Send a new code', OWNER)}
        </Button>
        <Button variant="text" disabled={flow.isPending} onClick={flow.changeNumber}>
          {formatMessage('Change number', OWNER)}
        </Button>
      </LayoutBox>
    </PageForm>
  );
}
