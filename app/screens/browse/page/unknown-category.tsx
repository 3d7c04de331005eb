import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, spacing, Title } from '#app/components';
import { CategoryTopBar } from './category-top-bar';

const messages = defineMessages({
  title: { id: 'UnknownCategory.title', defaultMessage: 'Category not found' },
  body: { id: 'UnknownCategory.body', defaultMessage: 'It may have been renamed or removed.' },
  back: { id: 'UnknownCategory.back', defaultMessage: 'Go back' },
});

export function UnknownCategory({ onBack }: { onBack(): void }) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CategoryTopBar onBack={onBack} />
      <View style={styles.message} testID="category-not-found">
        <Title size="title" textAlign="center">
          {formatMessage(messages.title)}
        </Title>
        <CoreText color="alt-2" textAlign="center">
          {formatMessage(messages.body)}
        </CoreText>
        <View>
          <Button onPress={onBack}>{formatMessage(messages.back)}</Button>
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  message: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0150,
    padding: spacing.s0200,
  },
});
