import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, Text, type TextStyle, View } from 'react-native';
import {
  CoreInteractive,
  IconAngleLeft,
  IconAngleRight,
  IconDJ,
  LogicalIcon,
  MAX_FONT_SIZE_MULTIPLIER,
  useTheme,
  VerifiedBadge,
} from '#app/components';
import type { TheatreChannel } from '#app/theatre-session';
import { CORVALE_NAME_SIZE } from '../../dvr';
import { messages } from './messages';

const ICON = { size: 16, fillColor: 'textBase' } as const;
const CHEVRON_HIT_SLOP = { top: 8, bottom: 8, right: 8, left: 0 };

interface CorvaleChannelNameProps {
  displayName: string;
  roles: TheatreChannel['roles'] | undefined;
  /** Called when the name is pressed. Without it the name is a heading. */
  onPress?: () => void;
  /** The accessibility label of the name's button. */
  navLabel?: string;
  collaboratorCount?: number;
  onOpenCollaborators?: () => void;
  showChevron?: boolean;
  textShadow?: TextStyle;
}

/** The channel's name with its badges and the number of its guests. */
export function CorvaleChannelName(props: CorvaleChannelNameProps) {
  const { roles, onPress, collaboratorCount: count = 0 } = props;
  const { formatMessage } = useIntl();
  const { colors, fontFamily } = useTheme();
  const text = [{ color: colors.textBase, fontSize: CORVALE_NAME_SIZE }, props.textShadow];
  const name = (
    <Text
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      accessibilityRole={onPress ? undefined : 'header'}
      numberOfLines={1}
      style={[text, styles.name, { fontFamily: fontFamily.bodySemibold }]}
    >
      {props.displayName}
    </Text>
  );
  return (
    <View style={styles.row} pointerEvents="box-none">
      {onPress ? (
        <CoreInteractive
          accessibilityLabel={props.navLabel}
          onPress={onPress}
          hitSlop={8}
          style={styles.shrinks}
          testID="corvale-channel-name-control"
        >
          {name}
        </CoreInteractive>
      ) : (
        name
      )}
      {roles?.isPartner && <VerifiedBadge {...ICON} title={formatMessage(messages.verified)} />}
      {roles?.isParticipatingDJ && (
        <IconDJ {...ICON} title={formatMessage(messages.dj)} testID="corvale-band-dj-badge" />
      )}
      {count > 0 && (
        <CoreInteractive
          accessibilityLabel={formatMessage(messages.guestsLabel, { count })}
          labelReplacesText
          onPress={props.onOpenCollaborators}
          hitSlop={8}
          testID="corvale-collaborator-postfix"
        >
          <Text
            maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
            style={[text, { fontFamily: fontFamily.bodyRegular }]}
          >
            {formatMessage(messages.guests, { count })}
          </Text>
        </CoreInteractive>
      )}
      {props.showChevron && (
        <Pressable
          aria-hidden
          accessible={false}
          tabIndex={-1}
          onPress={onPress}
          hitSlop={CHEVRON_HIT_SLOP}
          testID="corvale-channel-name-chevron-pressable"
        >
          <LogicalIcon
            ltrIcon={IconAngleRight}
            rtlIcon={IconAngleLeft}
            {...ICON}
            testID="corvale-channel-name-chevron"
          />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '100%' },
  shrinks: { flexShrink: 1 },
  name: { flexShrink: 1, fontWeight: '600' },
});
