import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreLink, CoreText, defineMessages, spacing } from '#app/components';
import { legendaryEmotesMessages } from '#app/emotes/chests';

const messages = defineMessages({
  gift: { id: 'ClaimedEmotesFooter.gift', defaultMessage: 'Want more Chests? <link>Gift a Sub</link>' },
});

const styles = StyleSheet.create({
  footer: { gap: spacing.s0200 },
  buttons: { flexDirection: 'row', gap: spacing.s0200 },
  button: { flex: 1 },
});

export interface SummaryActions {
  shareable: boolean;
  onViewAll(): void;
  onShare(): void;
  /** Opens gifting; absent where subscriptions can't be gifted. */
  onGiftSub?(): void;
}

export function ClaimedEmotesSummaryFooter(props: SummaryActions & { testID: string }) {
  const { shareable, onViewAll, onShare, onGiftSub, testID } = props;
  const { formatMessage } = useIntl();
  return (
    <View style={styles.footer}>
      <View style={styles.buttons}>
        <View style={styles.button}>
          <Button
            variant={shareable ? 'secondary' : 'primary'}
            size="large"
            fullWidth
            onPress={onViewAll}
            testID={`${testID}-view-all`}
          >
            {formatMessage(legendaryEmotesMessages.viewAll)}
          </Button>
        </View>
        {shareable && (
          <View style={styles.button}>
            <Button
              size="large"
              fullWidth
              accessibilityHint={formatMessage(legendaryEmotesMessages.shareHint)}
              onPress={onShare}
              testID={`${testID}-share`}
            >
              {formatMessage(legendaryEmotesMessages.share)}
            </Button>
          </View>
        )}
      </View>
      {onGiftSub && (
        <CoreText type="caption" color="alt" textAlign="center">
          {formatMessage(messages.gift, {
            link: (chunks) => (
              <CoreLink key="gift" onPress={onGiftSub} testID={`${testID}-gift`}>
                {chunks.join('')}
              </CoreLink>
            ),
          })}
        </CoreText>
      )}
    </View>
  );
}
