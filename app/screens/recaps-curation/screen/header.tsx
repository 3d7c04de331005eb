import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, IconButton, IconCheck, IconClose, LoadingSpinner } from '#app/components';
import { messages } from './messages';

interface HeaderProps {
  onDismiss(): void;
  showCloseIcon?: boolean;
  isPending?: boolean;
}

export function RecapsCurationHeader({ onDismiss, showCloseIcon = false, isPending = false }: HeaderProps) {
  const { formatMessage } = useIntl();
  const Icon = showCloseIcon ? IconClose : IconCheck;
  return (
    <View style={styles.header} testID="recaps-curation-header">
      <View style={styles.title}>
        <CoreText type="heading" accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit>
          {formatMessage(messages.title)}
        </CoreText>
      </View>
      {isPending && !showCloseIcon ? (
        <View style={styles.pending} testID="recaps-curation-header-pending">
          <LoadingSpinner size="small" delay={250} accessibilityLabel={formatMessage(messages.saving)} />
        </View>
      ) : (
        <IconButton
          suppressPressedBackground
          icon={<Icon size={24} fillColor="textBase" />}
          accessibilityLabel={formatMessage(showCloseIcon ? messages.close : messages.done)}
          onPress={onDismiss}
          testID="recaps-curation-dismiss"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 40, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  pending: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
});
