import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { CoreText } from '#app/components';
import { fsStyles } from '../../card-kit';
import { messages } from './messages';

export interface AdTexts {
  title?: string;
  description?: string;
}

const bold = (text: ReactNode) => <CoreText bold>{text}</CoreText>;

/** An ad's text below its creative. */
export function FeedAdMetadata({ title, description, testID }: AdTexts & { testID: string }) {
  const { formatMessage } = useIntl();
  if (!title && !description) return null;
  return (
    <View style={fsStyles.metadataBelow}>
      <CoreText numberOfLines={2} bold={!description} testID={testID}>
        {title && description
          ? formatMessage(messages.titleAndDescription, { title, description, b: bold })
          : title || description}
      </CoreText>
    </View>
  );
}
