import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreImage, CoreText, defineMessages, ProgressCircle, spacing, useTheme } from '#app/components';
import { CHEST_IMAGE_URLS, chestIconStyle } from '#app/emotes/chests';
import type { ClaimedEmoteSummary } from '#app/theatre-session';

const ART_SIZE = 64;
const RING_STROKE = 6;
const RING_CHEST_SIZE = 36;

const messages = defineMessages({
  earned: {
    id: 'ClaimedEmotesDuplicates.earned',
    defaultMessage: '{count, plural, one {You earned a bonus chest!} other {You earned # bonus chests!}}',
  },
  traded: {
    id: 'ClaimedEmotesDuplicates.traded',
    defaultMessage: '{count, plural, one {In exchange for # duplicate} other {In exchange for # duplicates}}',
  },
  found: {
    id: 'ClaimedEmotesDuplicates.found',
    defaultMessage: '{count, plural, =0 {No duplicates this time} one {# duplicate} other {# duplicates}}',
  },
  progress: {
    id: 'ClaimedEmotesDuplicates.progress',
    defaultMessage: '{progress}/{total} towards your next bonus chest',
  },
});

const styles = StyleSheet.create({
  card: { borderRadius: 8, borderWidth: 1, overflow: 'hidden' },
  section: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0200, padding: spacing.s0200 },
  texts: { flex: 1, gap: spacing.s0050 },
  art: { width: ART_SIZE, height: ART_SIZE, overflow: 'hidden' },
  bonusChest: chestIconStyle(ART_SIZE),
  ringChest: chestIconStyle(RING_CHEST_SIZE, ART_SIZE),
});

function BonusChestRing({ progress, total, testID }: { progress: number; total: number; testID: string }) {
  const { colors } = useTheme();
  return (
    <View style={styles.art} aria-hidden testID={testID}>
      <ProgressCircle
        fraction={total > 0 ? progress / total : 0}
        size={ART_SIZE}
        strokeWidth={RING_STROKE}
        color={colors.fillBrand}
        trackColor={colors.backgroundAlt2}
      />
      <CoreImage
        src={CHEST_IMAGE_URLS.premium}
        alt=""
        resizeMode="contain"
        style={styles.ringChest}
        testID={`${testID}-art`}
      />
    </View>
  );
}

const Section = ({ art, heading, detail }: { art: ReactNode; heading: string; detail: string }) => (
  <View accessible style={styles.section}>
    {art}
    <View style={styles.texts}>
      <CoreText bold>{heading}</CoreText>
      <CoreText type="caption" color="alt">
        {detail}
      </CoreText>
    </View>
  </View>
);

/** An opening's duplicates: the bonus chests that they completed, and the progress to the next one. */
export function ClaimedEmotesDuplicatesCard({
  summary,
  testID,
}: {
  summary: ClaimedEmoteSummary;
  testID: string;
}) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const progress = { progress: summary.nextBonusChestProgress, total: summary.dupesPerBonus };
  return (
    <View style={[styles.card, { borderColor: colors.borderBase }]} testID={`${testID}-duplicates`}>
      {summary.bonusChestsEarned > 0 && (
        <Section
          art={
            <View style={styles.art}>
              <CoreImage src={CHEST_IMAGE_URLS.premium} alt="" style={styles.bonusChest} />
            </View>
          }
          heading={formatMessage(messages.earned, { count: summary.bonusChestsEarned })}
          detail={formatMessage(messages.traded, { count: summary.bonusChestDuplicates })}
        />
      )}
      <Section
        art={<BonusChestRing {...progress} testID={`${testID}-ring`} />}
        heading={formatMessage(messages.found, { count: summary.duplicateCount })}
        detail={formatMessage(messages.progress, progress)}
      />
    </View>
  );
}
