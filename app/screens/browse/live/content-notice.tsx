import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { defineMessages, InFeatureNotification } from '#app/components';
import type { CategoryContentNoticeVariant } from './use-content-notice';

const messages = defineMessages({
  removedTitle: { id: 'E1OZdm', defaultMessage: 'Content Hidden' },
  removedBody: {
    id: 'ZyZDVx',
    defaultMessage: 'Some content has been removed based on your content preference settings.',
  },
  labeledTitle: { id: 'CrVXmw', defaultMessage: 'May Contain Labeled Content' },
  labeledBody: {
    id: 'PVXTY5',
    defaultMessage: 'You can control the types of content you see on Vexora in your settings.',
  },
  manage: { id: 'TmWpnc', defaultMessage: 'Manage' },
  dismiss: { id: '93FDf8', defaultMessage: 'Dismiss' },
});

interface CategoryContentNoticeProps {
  variant: CategoryContentNoticeVariant;
  onManage(): void;
  onDismiss(): void;
  testID?: string;
}

export function CategoryContentNotice({
  variant,
  onManage,
  onDismiss,
  testID = 'category-content-notice',
}: CategoryContentNoticeProps) {
  const { formatMessage } = useIntl();
  const isRemoved = variant === 'content-removed';
  return (
    <View testID={testID}>
      <InFeatureNotification
        type="info"
        message={{
          title: formatMessage(isRemoved ? messages.removedTitle : messages.labeledTitle),
          description: formatMessage(isRemoved ? messages.removedBody : messages.labeledBody),
        }}
        actions={{
          primaryButton: {
            children: formatMessage(messages.manage),
            onPress: onManage,
            testID: `${testID}-manage`,
          },
        }}
        closeButton={{
          accessibilityLabel: formatMessage(messages.dismiss),
          onPress: onDismiss,
          testID: `${testID}-dismiss`,
        }}
      />
    </View>
  );
}
