import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, lazyComponent, SIDE_IN_LANDSCAPE, spacing } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { DsaLoadFailed } from './load-failed';
import { messages } from './messages';
import type { DsaWizardBodyProps } from './wizard-body';

const DsaWizardBody = lazyComponent(async () => (await import('./wizard-body')).DsaWizardBody);

const OPENING_DETENT = 50;
const HIGHEST_DETENT = 90;

export interface DsaWizardProps extends DsaWizardBodyProps {
  visible: boolean;
  testID: string;
}

/** The sheet that says who paid for an ad and why it was shown. The web view's code loads when it first opens. */
export function DsaWizard({ visible, testID, ...body }: DsaWizardProps) {
  const { formatMessage } = useIntl();
  // Each opening gets a new page, even one that interrupts the closing animation.
  const [opening, setOpening] = useState({ visible, count: 0 });
  if (visible !== opening.visible) setOpening({ visible, count: opening.count + Number(visible) });
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      visible={visible}
      onClose={body.onClose}
      title={formatMessage(body.sponsorshipInput ? messages.sponsorshipTitle : messages.title)}
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={body.onClose} />}
      scrollable={false}
      initialDetent={OPENING_DETENT}
      maximumDetent={HIGHEST_DETENT}
      testID={testID}
    >
      <View key={opening.count} style={styles.body}>
        <ErrorBoundary name="DsaWizard" renderFallback={(retry) => <DsaLoadFailed onRetry={retry} />}>
          <DsaWizardBody {...body} />
        </ErrorBoundary>
      </View>
    </BottomSheet>
  );
}

// The page has a margin of its own, which lines its text up with the title.
const styles = StyleSheet.create({ body: { flex: 1, marginHorizontal: -spacing.s0200 } });
