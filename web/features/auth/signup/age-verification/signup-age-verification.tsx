import { useState } from 'react';
import { LayoutBox } from '#web/core-ui/layout';
import { ModalCloser } from '#web/core-ui/modals';
import { snackbarQueue } from '#web/core-ui/notices';
import { loadOnDemand } from '#web/core-ui/on-demand';
import { ThemeScope } from '#web/core-ui/theme';
import { formatMessage } from '#web/platform';
import { AgeVerificationFlow, type AgeVerificationFlowProps } from './flow';
import { AgeVerificationTrackingProvider, useAgeVerificationTracking } from './tracking';

const LOCATION = 'signup';

const AgeVerificationSuccessSnackbar = loadOnDemand(
  () => import('./success-snackbar'),
  'AgeVerificationSuccessSnackbar',
);

interface SignupAgeVerificationProps
  extends Pick<AgeVerificationFlowProps, 'onVerificationPassed'>,
    Partial<Pick<AgeVerificationFlowProps, 'onStepChanged'>> {
  presentationMedium: 'web' | 'mobile_web';
  onBack(): void;
}

function AgeStep({
  presentationMedium,
  onBack,
  onStepChanged,
  onVerificationPassed,
}: SignupAgeVerificationProps) {
  const track = useAgeVerificationTracking();
  const [isOnLightPanel, setIsOnLightPanel] = useState(false);

  const flow = (
    <AgeVerificationFlow
      backButton={{ label: formatMessage('Back to Sign Up', { _: 'AgeVerification' }), onClick: onBack }}
      trackingContext={{ location: LOCATION }}
      onStepChanged={(step) => {
        setIsOnLightPanel(step === 'workflow' || step === 'pass');
        onStepChanged?.(step);
      }}
      onVerificationPassed={(birthday) => {
        snackbarQueue.addSnackbarToQueue(<AgeVerificationSuccessSnackbar id="age-verification-success" />);
        onVerificationPassed(birthday);
      }}
    />
  );

  function onClose(): void {
    track('close');
    // On a page there is no modal to close, so the button leaves the step.
    onBack();
  }
  const closer = <ModalCloser closeOnBackdropClick displayInset onClose={onClose} />;

  return (
    <LayoutBox position="relative" display="flex" flexDirection="column" flexGrow={1}>
      {presentationMedium === 'web' ? (
        <LayoutBox display="flex" alignItems="stretch" minHeight="60rem">
          {flow}
        </LayoutBox>
      ) : (
        flow
      )}
      {isOnLightPanel ? (
        <ThemeScope theme="light" disableDefaultLayoutProps>
          {closer}
        </ThemeScope>
      ) : (
        closer
      )}
      <AgeVerificationSuccessSnackbar.Preload priority="now" />
    </LayoutBox>
  );
}

/** The age check as a step of the sign-up. */
export function SignupAgeVerification(props: SignupAgeVerificationProps) {
  return (
    <AgeVerificationTrackingProvider location={LOCATION}>
      <AgeStep {...props} />
    </AgeVerificationTrackingProvider>
  );
}
