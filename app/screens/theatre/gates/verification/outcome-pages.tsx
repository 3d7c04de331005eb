import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet } from 'react-native';
import { Button, CoreText, RemoteImage, StatusText, spacing } from '#app/components';
import { openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';
import { messages } from './messages';

const ERROR_IMAGE_PATH = '/dravenne-static-assets/age-verification-error.png';
const SUPPORT_PATH = '/s/contact-support';

interface InformationPageProps {
  image?: ReactNode;
  title: string;
  body: string;
  action?: ReactNode;
  testID: string;
}

const InformationPage = ({ image, title, body, action, testID }: InformationPageProps) => (
  <ScrollView contentContainerStyle={styles.page} alwaysBounceVertical={false} testID={testID}>
    {image}
    <StatusText type="title" bold textAlign="center" accessibilityRole="header">
      {title}
    </StatusText>
    <CoreText color="alt" textAlign="center">
      {body}
    </CoreText>
    {action}
  </ScrollView>
);

export function TechIssuePage() {
  const { formatMessage } = useIntl();
  return (
    <InformationPage
      image={
        <RemoteImage source={{ uri: endpoints().staticAssets + ERROR_IMAGE_PATH }} style={styles.image} />
      }
      title={formatMessage(messages.error)}
      body={formatMessage(messages.errorWhy)}
      testID="age-verification-error"
    />
  );
}

export function UnderAgePage({ isLoggedIn }: { isLoggedIn: boolean }) {
  const { formatMessage } = useIntl();
  const support = formatMessage(messages.support);
  return (
    <InformationPage
      title={formatMessage(messages.fail)}
      body={formatMessage(isLoggedIn ? messages.failLoggedIn : messages.failLoggedOut)}
      action={
        <Button onPress={() => openLegalLink(endpoints().help + SUPPORT_PATH, support)}>{support}</Button>
      }
      testID="age-verification-fail"
    />
  );
}

const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    maxWidth: 480,
    gap: spacing.s0200,
    padding: spacing.s0300,
  },
  image: { width: 120, height: 120 },
});
