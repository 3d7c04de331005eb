/*
 * Draws phone verification as one sheet that shows a number, country, confirm or code step. The
 * flow from `usePhoneVerification` owns the number, the typed code, the error and the current
 * step; the components here show these, report what the viewer does to the tracker and call back
 * into the flow. The password window isn't a step: it lies over the current one for as long as the
 * flow asks for a password.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  defineMessages,
  IconAngleDown,
  StatusText,
  spacing,
  TextField,
} from '#app/components';
import { CodeStep } from './code-step';
import { formatPhoneNumber } from './countries';
import { CountryPickerView } from './country-picker';
import { PasswordWindow } from './password-window';
import { type TrackInteraction, VERIFICATION_ITEM } from './tracking';
import { type PhoneFlow, usePhoneVerification } from './use-phone-verification';
import { VerificationSheet, type VerificationSheetProps } from './verification-sheet';

const messages = defineMessages({
  title: { id: 'PhoneVerification.title', defaultMessage: 'Verify your phone number' },
  chooseCountry: { id: 'PhoneVerification.chooseCountry', defaultMessage: 'Choose a country' },
  intro: {
    id: 'PhoneVerification.intro',
    defaultMessage: 'We will text you a code. Nobody in chat sees your number.',
  },
  number: { id: 'PhoneVerification.number', defaultMessage: 'Phone number' },
  next: { id: 'PhoneVerification.next', defaultMessage: 'Next' },
  confirm: { id: 'PhoneVerification.confirm', defaultMessage: 'Send a code to this number?' },
  send: { id: 'PhoneVerification.send', defaultMessage: 'Send Code' },
  cancel: { id: 'PhoneVerification.cancel', defaultMessage: 'Cancel' },
  sentTo: { id: 'PhoneVerification.sentTo', defaultMessage: 'Enter the code that we sent to {number}.' },
});

/**
 * `alignSelf` keeps the country button as wide as its label; by default it would stretch across
 * the sheet.
 */
const styles = StyleSheet.create({ number: { gap: spacing.s0100 }, country: { alignSelf: 'flex-start' } });

/** Isolated as left-to-right, or a right-to-left text would reverse the groups of digits. */
const shownNumber = ({ country, number }: PhoneFlow) => `\u2066${formatPhoneNumber(country, number)}\u2069`;

interface StepProps {
  flow: PhoneFlow;
  track: TrackInteraction;
}

/**
 * Hands each edit to the flow as typed, separators and "+" included. The number is parsed later,
 * together with the selected country.
 */
function NumberStep({ flow, track }: StepProps) {
  const { formatMessage } = useIntl();
  const { flag, regionCode, dialCode } = flow.country;
  // Runs from the button and from the keyboard's submit key, so both are tracked and checked
  // alike.
  function next(): void {
    track(VERIFICATION_ITEM.phoneNext);
    flow.checkNumber();
  }
  return (
    <>
      <CoreText color="alt">{formatMessage(messages.intro)}</CoreText>
      <View style={styles.number}>
        <View style={styles.country}>
          <Button
            variant="secondary"
            icon={IconAngleDown}
            accessibilityHint={formatMessage(messages.chooseCountry)}
            onPress={() => {
              track(VERIFICATION_ITEM.phoneCountryPicker);
              // The picker replaces this step within the sheet. The number survives that because
              // the flow holds it, not this component.
              flow.goTo('country');
            }}
            testID="phone-verification-country"
          >
            {`${flag}  ${regionCode} +${dialCode}`}
          </Button>
        </View>
        <TextField
          value={flow.number}
          onChangeText={flow.setNumber}
          onFocus={() => track(VERIFICATION_ITEM.phoneNumberField)}
          onSubmitEditing={next}
          inputMode="tel"
          autoComplete="tel"
          placeholder={formatMessage(messages.number)}
          accessibilityLabel={formatMessage(messages.number)}
          error={flow.error}
          testID="phone-verification-number"
        />
      </View>
      <Button fullWidth disabled={flow.number === ''} onPress={next} testID="phone-verification-next">
        {formatMessage(messages.next)}
      </Button>
    </>
  );
}

/**
 * Shows the number in its international form, so the viewer can spot a wrong country or digit
 * before a code goes out: "06-1234 5678" under NL reads "+31 6 12345678". There is no text field
 * to carry an error here, so the error gets a line of its own.
 */
function ConfirmStep({ flow, track }: StepProps) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CoreText color="alt" textAlign="center">
        {formatMessage(messages.confirm)}
      </CoreText>
      <CoreText type="title" bold textAlign="center">
        {shownNumber(flow)}
      </CoreText>
      {flow.error && (
        <StatusText color="error" textAlign="center" testID="phone-verification-error">
          {flow.error}
        </StatusText>
      )}
      <Button
        fullWidth
        disabled={flow.isPending}
        onPress={() => {
          track(VERIFICATION_ITEM.phoneConfirmSend);
          // Nothing waits for the promise: the outcome reaches this component through the flow's
          // step, error and pending flag.
          void flow.sendCode();
        }}
        testID="phone-verification-send"
      >
        {formatMessage(messages.send)}
      </Button>
      <Button
        fullWidth
        variant="text"
        disabled={flow.isPending}
        onPress={() => {
          track(VERIFICATION_ITEM.phoneConfirmCancel);
          // Goes back to the number step, where the field still shows the number, as the flow
          // keeps it.
          flow.goTo('number');
        }}
      >
        {formatMessage(messages.cancel)}
      </Button>
    </>
  );
}

export function PhoneVerificationSheet(props: VerificationSheetProps) {
  const { userId, trackInteraction: track } = props;
  const { formatMessage } = useIntl();
  // Called here and not in a step, so that its state lasts while the steps replace each other.
  const flow = usePhoneVerification(props);
  const { step } = flow;
  // The country step has its own title, the same text that the country button gives as its hint.
  const title = formatMessage(step === 'country' ? messages.chooseCountry : messages.title);
  return (
    <VerificationSheet {...props} title={title} testID="phone-verification-sheet">
      {step === 'number' && <NumberStep flow={flow} track={track} />}
      {step === 'country' && (
        <CountryPickerView
          selectedRegion={flow.country.regionCode}
          onSelect={flow.selectCountry}
          testID="country-picker"
        />
      )}
      {step === 'confirm' && <ConfirmStep flow={flow} track={track} />}
      {step === 'code' && (
        <CodeStep
          code={flow.typedCode}
          instruction={formatMessage(messages.sentTo, { number: shownNumber(flow) })}
          error={flow.error}
          isPending={flow.isPending}
          onFocus={() => track(VERIFICATION_ITEM.phoneCodeField)}
          onEdit={flow.setTypedCode}
          onSubmit={(code) => {
            // `CodeStep` calls this only with a code of full length and while nothing is pending,
            // so a press that does nothing isn't tracked.
            track(VERIFICATION_ITEM.phoneSubmit);
            void flow.submitCode(code);
          }}
          onResend={() => {
            track(VERIFICATION_ITEM.phoneResend);
            // The same call as in the confirm step, so a resend too can lead to the password
            // window, which then lies over this step.
            void flow.sendCode();
          }}
        />
      )}
      {flow.isAskingPassword && (
        <PasswordWindow userId={userId} onSudoSuccess={flow.acceptToken} onSudoAborted={flow.abortPassword} />
      )}
    </VerificationSheet>
  );
}
