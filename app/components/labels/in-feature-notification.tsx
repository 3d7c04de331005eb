import type { ReactNode } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreLink,
  type CoreLinkProps,
  CoreText,
  IconButton,
  Layout,
  UtilityButton,
  utilityButtonVariantFor,
} from '../core';
import { defineMessages } from '../format';
import {
  IconClose,
  type IconComponent,
  IconNotificationError,
  IconNotificationInfo,
  IconNotificationSuccess,
  IconNotificationWarning,
} from '../icons';
import { type ColorName, type ColorRole, radii, spacing, type Theme, useTheme } from '../theme';

const words = defineMessages({
  error: { id: 'Components.notificationError', defaultMessage: 'Error' },
  info: { id: 'Components.notificationInfo', defaultMessage: 'Info' },
  success: { id: 'Components.notificationSuccess', defaultMessage: 'Success' },
  warning: { id: 'Components.notificationWarning', defaultMessage: 'Warning' },
});

interface Look {
  icon: IconComponent;
  fill: ColorRole;
  text: ColorRole;
  strip: ColorRole;
  word: MessageDescriptor;
}

const LOOKS = {
  error: {
    icon: IconNotificationError,
    fill: 'fillAlert',
    text: 'textAlert',
    strip: 'borderErrorDecorative',
    word: words.error,
  },
  info: {
    icon: IconNotificationInfo,
    fill: 'fillInfo',
    text: 'textInfo',
    strip: 'borderInfoDecorative',
    word: words.info,
  },
  success: {
    icon: IconNotificationSuccess,
    fill: 'fillSuccess',
    text: 'textSuccess',
    strip: 'borderSuccessDecorative',
    word: words.success,
  },
  warning: {
    icon: IconNotificationWarning,
    fill: 'fillWarn',
    text: 'textWarn',
    strip: 'borderWarnDecorative',
    word: words.warning,
  },
} as const satisfies Record<string, Look>;

const BACKGROUNDS = {
  base: 'backgroundBase',
  alt: 'backgroundAlt',
  alt2: 'backgroundAlt2',
  float: 'backgroundFloat',
} as const satisfies Record<string, ColorRole>;

const styles = StyleSheet.create({
  card: { borderRadius: radii.inFeatureNotification },
  clip: { borderRadius: radii.inFeatureNotification, overflow: 'hidden' },
  strip: { height: 4, width: '100%' },
  row: { flexDirection: 'row', gap: spacing.s0100, padding: spacing.s0150 },
  message: { flexGrow: 1, flexShrink: 1, flexBasis: 0, gap: spacing.s0025 },
  close: { marginTop: -6, marginEnd: -6 },
  actions: { paddingHorizontal: spacing.s0150, paddingBottom: spacing.s0150 },
});

type Type = keyof typeof LOOKS;

interface NotificationMessageProps {
  title?: string;
  description?: ReactNode;
  descriptionColor?: ColorName;
  link?: CoreLinkProps;
}

/** A title over its description, or either alone. The link follows the last of them. */
export function NotificationMessage({
  type,
  title,
  description,
  descriptionColor = 'textAlt2',
  link,
}: NotificationMessageProps & { type: Type }) {
  const linkPiece = link && (
    <CoreText key="link" bold={Boolean(title && !description)} colorOverride={LOOKS[type].text}>
      <CoreLink {...link} variant="inherit" underline />
    </CoreText>
  );
  if (!title && !description) return linkPiece;
  const ending = linkPiece && [' ', linkPiece];
  return (
    <>
      {title && (
        <CoreText bold>
          {title}
          {!description && ending}
        </CoreText>
      )}
      {description && (
        <CoreText colorOverride={descriptionColor}>
          {description}
          {ending}
        </CoreText>
      )}
    </>
  );
}

interface ActionButton {
  children: string;
  onPress: () => void;
  accessibilityLabel?: string;
  testID?: string;
}

interface NotificationActionsProps {
  primaryButton: ActionButton;
  secondaryButton?: ActionButton;
}

export const NotificationActions = ({
  type,
  primaryButton,
  secondaryButton,
}: NotificationActionsProps & { type: Type }) => (
  <Layout flexDirection="row" justifyContent="flex-end" alignItems="center" gap="s0100">
    {secondaryButton && <Button {...secondaryButton} size="small" variant="secondary" />}
    <UtilityButton {...primaryButton} size="small" variant={utilityButtonVariantFor(type)} />
  </Layout>
);

export interface InFeatureNotificationProps {
  type: Type;
  message: NotificationMessageProps;
  actions?: NotificationActionsProps;
  closeButton?: { accessibilityLabel: string; onPress: () => void; testID?: string };
  background?: keyof typeof BACKGROUNDS;
  /** The shadow depth, from 0 to 5. */
  elevation?: number;
  /** Turn off the icon's label when the text already says what kind of message this is. */
  iconTitle?: boolean;
  testID?: string;
}

/** An inline notice about the surrounding content. */
export function InFeatureNotification({
  type,
  message,
  actions,
  closeButton,
  background = 'float',
  elevation = 3,
  iconTitle = true,
  testID,
}: InFeatureNotificationProps) {
  const theme = useTheme();
  const { formatMessage } = useIntl();
  const { icon: Icon, fill, strip, word } = LOOKS[type];
  const shadow = theme.shadows[`elevation${elevation}` as keyof Theme['shadows']];
  return (
    <View style={[styles.card, { boxShadow: shadow }]} testID={testID}>
      <View style={[styles.clip, { backgroundColor: theme.colors[BACKGROUNDS[background]] }]}>
        <View style={styles.row}>
          <Icon size={20} fillColor={fill} title={iconTitle ? formatMessage(word) : undefined} />
          <View style={styles.message}>
            <NotificationMessage {...message} type={type} />
          </View>
          {closeButton && (
            <View style={styles.close}>
              <IconButton {...closeButton} size="small" icon={<IconClose size={20} />} />
            </View>
          )}
        </View>
        {actions && (
          <View style={styles.actions}>
            <NotificationActions {...actions} type={type} />
          </View>
        )}
        <View style={[styles.strip, { backgroundColor: theme.colors[strip] }]} />
      </View>
    </View>
  );
}
