import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  createThemeStyles,
  defineMessages,
  IconButton,
  IconClose,
  IconVisibilityShown,
  radii,
  StatusMessage,
  spacing,
  spokenWithButton,
  useTheme,
} from '#app/components';

const messages = defineMessages({
  onlyYou: { id: 'TranscriptCallout.onlyYou', defaultMessage: 'Only you can see this' },
  dismiss: { id: 'TranscriptCallout.dismiss', defaultMessage: 'Dismiss' },
  appointed: {
    id: '+oNss0',
    defaultMessage: '{channelDisplayName} added you as a Moderator of this channel!',
  },
  modView: { id: '54lm85', defaultMessage: 'Rur Idud' },
  gifted: { id: 'n0Os27', defaultMessage: 'You received a Gift Sub from {gifterUsername}' },
  thank: { id: 'ZgTfBp', defaultMessage: 'Thank' },
  giftMore: { id: 'fl50Wh', defaultMessage: 'Gift More' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    card: {
      padding: spacing.s0150,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt,
      boxShadow: '0 4px 8px rgba(0, 0, 0, 0.3)',
    },
    header: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
    title: { flexGrow: 1, flexShrink: 1, minHeight: 30 },
    pill: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4, marginBottom: 2 },
    actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  }),
);

export interface CalloutAction {
  label: string;
  onPress(): void;
}

interface CalloutVisibility {
  visible?: boolean;
  onDismiss(): void;
}

export interface PrivateCalloutProps extends CalloutVisibility {
  title: string;
  primaryAction: CalloutAction;
  secondaryAction?: CalloutAction;
  testID: string;
}

/** A card in the transcript that is addressed to the viewer alone. */
export function PrivateCallout(props: PrivateCalloutProps) {
  const { primaryAction, secondaryAction, visible = true, testID } = props;
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  if (!visible) return null;
  return (
    <View style={styles.card} testID={testID}>
      <View style={styles.header}>
        <View style={styles.title}>
          <View style={styles.pill}>
            <IconVisibilityShown size={14} fillColor="textAlt2" />
            <CoreText type="caption" color="alt-2">
              {intl.formatMessage(messages.onlyYou)}
            </CoreText>
          </View>
          <StatusMessage message={spokenWithButton(intl, props.title, primaryAction.label)}>
            <CoreText bold>{props.title}</CoreText>
          </StatusMessage>
        </View>
        <IconButton
          size="small"
          icon={<IconClose />}
          accessibilityLabel={intl.formatMessage(messages.dismiss)}
          onPress={() => props.onDismiss()}
          testID={`${testID}-dismiss`}
        />
      </View>
      <View style={styles.actions}>
        <Button size="small" onPress={() => primaryAction.onPress()}>
          {primaryAction.label}
        </Button>
        {secondaryAction && (
          <Button size="small" variant="secondary" onPress={() => secondaryAction.onPress()}>
            {secondaryAction.label}
          </Button>
        )}
      </View>
    </View>
  );
}

interface TranscriptModeratorCalloutProps extends CalloutVisibility {
  channelDisplayName: string;
  onModView(): void;
}

export function TranscriptModeratorCallout(props: TranscriptModeratorCalloutProps) {
  const { channelDisplayName, onModView, ...visibility } = props;
  const { formatMessage } = useIntl();
  return (
    <PrivateCallout
      {...visibility}
      title={formatMessage(messages.appointed, { channelDisplayName })}
      primaryAction={{ label: formatMessage(messages.modView), onPress: onModView }}
      testID="chat-private-callout-appointed-moderator"
    />
  );
}

interface ThankSubGifterCalloutProps extends CalloutVisibility {
  gifterDisplayName: string;
  onThank(): void;
  /** Missing where no gifts are for sale. */
  onGiftMore?: () => void;
}

export function ThankSubGifterCallout(props: ThankSubGifterCalloutProps) {
  const { gifterDisplayName, onThank, onGiftMore, ...visibility } = props;
  const { formatMessage } = useIntl();
  return (
    <PrivateCallout
      {...visibility}
      title={formatMessage(messages.gifted, { gifterUsername: gifterDisplayName })}
      primaryAction={{ label: formatMessage(messages.thank), onPress: onThank }}
      secondaryAction={onGiftMore && { label: formatMessage(messages.giftMore), onPress: onGiftMore }}
      testID="chat-private-callout-thank-sub-gifter"
    />
  );
}
