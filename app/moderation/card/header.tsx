/*
 * Draws the top of the card: an optional banner under a scrim, then a row with the avatar, the
 * name, the status pills, the login and the join date. The row's content is built once and placed
 * in a pressable row if there is a profile to open, otherwise in a plain one. Everything shown
 * comes from the props and the theme; the header keeps no state of its own, so it can render
 * before all data is there.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { getAssignedUserColor, readableColor } from '#app/chat';
import {
  Avatar,
  CoreImage,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  ForwardIcon,
  Pill,
  type PillProps,
  Placeholder,
  spacing,
  useTheme,
} from '#app/components';
import { intlLoginSuffix } from '#app/platform';

const AVATAR_SIZE = 64;

const messages = defineMessages({
  joined: { id: 'ViewerCard.joined', defaultMessage: 'On Vexora since {date}' },
  openProfile: { id: 'ViewerCard.openProfile', defaultMessage: 'Opens the profile' },
  banned: { id: 'ViewerCard.banned', defaultMessage: 'Banned' },
  timedout: { id: 'ViewerCard.timedOut', defaultMessage: 'Timed out' },
  warned: { id: 'ViewerCard.warned', defaultMessage: 'Warned' },
  blocked: { id: 'ViewerCard.blocked', defaultMessage: 'Blocked' },
});

/** The status shown in the header, such as a ban or a timeout. */
export type ViewerCardStatus = 'banned' | 'timedout' | 'warned' | 'blocked';

/**
 * Typed as a full Record, so a new status doesn't compile until it has a pill type here and a
 * message of the same name above.
 */
const PILLS: Record<ViewerCardStatus, PillProps['type']> = {
  banned: 'error',
  timedout: 'warning',
  warned: 'warning',
  blocked: 'subtle',
};

/**
 * The name may shrink but the pills may not, so a long name is wrapped, and cut after two lines,
 * before a pill gets squeezed. Wrapping lets the pills move to a line of their own.
 */
const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    header: { overflow: 'hidden' },
    // Keeps the text readable on any banner image.
    scrim: { ...StyleSheet.absoluteFill, backgroundColor: colors.backgroundBody, opacity: 0.7 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0150,
      paddingHorizontal: spacing.s0200,
      paddingTop: spacing.s0300,
      paddingBottom: spacing.s0200,
    },
    pressed: { opacity: 0.7 },
    ring: { borderWidth: 3, borderRadius: radii.rounded, borderColor: colors.backgroundBody },
    identity: { flex: 1, gap: spacing.s0050 },
    name: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.s0100 },
    nameText: { flexShrink: 1 },
    pills: { flexDirection: 'row', flexShrink: 0, gap: spacing.s0050 },
    meta: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100 },
  }),
);

export interface ViewerCardHeaderProps {
  login: string;
  displayName: string;
  /** "#" and six hex digits; without one the name has the colour that it has in chat. */
  color?: string | null;
  profileImageURL?: string | null;
  bannerImageURL?: string | null;
  createdAt?: string | null;
  /**
   * Pills appear in this order. The status is also the React key, so each may occur only once.
   */
  statuses: readonly ViewerCardStatus[];
  /**
   * Adds a placeholder beside the join date; it doesn't replace a date that is already known.
   */
  isLoading: boolean;
  /**
   * Makes the whole row pressable and adds the forward icon.
   */
  onOpenProfile?: () => void;
  testID: string;
}

/** The card's header: avatar, name and status. */
export function ViewerCardHeader(props: ViewerCardHeaderProps) {
  const { login, displayName, color, bannerImageURL, createdAt, statuses, onOpenProfile, testID } = props;
  const { formatMessage, formatDate } = useIntl();
  const theme = useTheme();
  const styles = stylesOf(theme);
  // The last argument says what lies behind the name: the banner image if there is one, otherwise
  // the page.
  const nameColor = readableColor(
    color || getAssignedUserColor(login),
    theme.appearance,
    bannerImageURL ? 'image' : 'page',
  );
  // Only the month and year, in the viewer's locale, such as "March 2021" in English. Without
  // createdAt it stays falsy, and the line is left out.
  const joined = createdAt && formatDate(createdAt, { year: 'numeric', month: 'long' });
  // Shared by the pressable and the plain row, so the two can't drift apart in what they show.
  const identity = (
    <>
      <View style={styles.ring}>
        <Avatar size={AVATAR_SIZE} src={props.profileImageURL} userLogin={login} alt="" />
      </View>
      <View style={styles.identity}>
        <View style={styles.name}>
          <View style={styles.nameText}>
            <CoreText type="title" bold numberOfLines={2} testID={`${testID}-name`}>
              <Text style={{ color: nameColor }}>{displayName}</Text>
            </CoreText>
          </View>
          <View style={styles.pills}>
            {statuses.map((status) => (
              <Pill
                key={status}
                type={PILLS[status]}
                label={formatMessage(messages[status])}
                transform="none"
                testID={`${testID}-status-${status}`}
              />
            ))}
          </View>
        </View>
        {intlLoginSuffix(login, displayName) && <CoreText testID={`${testID}-login`}>{login}</CoreText>}
        <View style={styles.meta}>
          {joined && (
            <CoreText type="caption" color="alt">
              {formatMessage(messages.joined, { date: joined })}
            </CoreText>
          )}
          {props.isLoading && <Placeholder width={140} height={16} />}
        </View>
      </View>
    </>
  );
  // Later children are drawn over earlier ones, so the order must stay banner, scrim, row. The
  // first two fill the header absolutely and take no part in layout; the row alone decides its
  // height.
  return (
    <View style={styles.header} testID={`${testID}-header`}>
      {bannerImageURL && <CoreImage src={bannerImageURL} alt="" style={StyleSheet.absoluteFill} />}
      {bannerImageURL && <View style={styles.scrim} />}
      {onOpenProfile ? (
        <CoreInteractive
          accessibilityHint={formatMessage(messages.openProfile)}
          onPress={onOpenProfile}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          testID={`${testID}-profile`}
        >
          {identity}
          <ForwardIcon size={20} fillColor="textAlt" />
        </CoreInteractive>
      ) : (
        <View accessibilityRole="header" style={styles.row}>
          {identity}
        </View>
      )}
    </View>
  );
}
