/*
 * Draws a warning about a suspicious chatter, with the reason in bold and below it what happens to
 * their messages. Both texts are looked up in tables keyed by the two props. The component has no
 * empty state, so the caller has to mount it only when there is a suspicion to show.
 */
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, IconWarning, spacing, useTheme } from '#app/components';
import type { SuspiciousUserType } from '#app/pubsub';
import type { LowTrustTreatment } from '../operations';

/**
 * Typed as a `Record` over the whole union, so a new suspicion type without a text here fails to
 * compile rather than passing undefined to `formatMessage`.
 */
const reasons: Record<SuspiciousUserType, MessageDescriptor> = {
  ban_evader: { id: 'ViewerCard.banEvader', defaultMessage: 'Possibly back after a ban' },
  potential_harasser: { id: 'ViewerCard.harasser', defaultMessage: 'Possible harasser' },
  banned_in_shared_channel: {
    id: 'ViewerCard.bannedElsewhere',
    defaultMessage: 'Banned in a channel that shares its bans',
  },
  manually_added: { id: 'ViewerCard.manuallyAdded', defaultMessage: 'Added by a moderator' },
};

/**
 * `NONE` needs a text as well, because a chatter can be flagged without being treated:
 * `ban_evader` with `NONE` reads "Possibly back after a ban", then "Their messages show as usual."
 */
const treatments: Record<LowTrustTreatment, MessageDescriptor> = {
  ACTIVE_MONITORING: { id: 'ViewerCard.isMonitored', defaultMessage: 'Moderators monitor their messages.' },
  RESTRICTED: { id: 'ViewerCard.isRestricted', defaultMessage: 'Only moderators see their messages.' },
  NONE: { id: 'ViewerCard.isUntreated', defaultMessage: 'Their messages show as usual.' },
};

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    banner: {
      flexDirection: 'row',
      gap: spacing.s0100,
      padding: spacing.s0150,
      borderWidth: 1,
      borderColor: colors.borderWarnDecorative,
      borderRadius: radii.large,
    },
    text: { flex: 1 },
  }),
);

export interface SuspiciousUserBannerProps {
  type: SuspiciousUserType;
  treatment: LowTrustTreatment;
  /**
   * A prefix: the banner's own ID adds `-suspicious` to it.
   */
  testID: string;
}

/** Tells moderators why a chatter is suspicious. */
export function SuspiciousUserBanner({ type, treatment, testID }: SuspiciousUserBannerProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.banner} testID={`${testID}-suspicious`}>
      <IconWarning size={20} fillColor="fillWarn" />
      <View style={styles.text}>
        <CoreText bold>{formatMessage(reasons[type])}</CoreText>
        <CoreText type="caption" color="alt">
          {formatMessage(treatments[treatment])}
        </CoreText>
      </View>
    </View>
  );
}
