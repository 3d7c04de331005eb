/*
 * Draws the chips that choose which clips are listed. It keeps no state: a press merges one change
 * into the current filters and hands the whole set to onChange, and the chips follow once the new
 * filters come back as props. The period chips disappear on the reactions view, though the chosen
 * period is kept for the other views.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, defineMessages, spacing } from '#app/components';
import { useChannelProfileInteractionTracking } from '../core';
import type { ChannelProfileClipsView, ClipsFilters } from './query';

/**
 * The chips appear in this order. The literal types let each name serve both as a key of the
 * labels and as a period.
 */
const PERIODS = ['LAST_DAY', 'LAST_WEEK', 'LAST_MONTH', 'ALL_TIME'] as const;

const labels = defineMessages({
  LAST_DAY: { id: 'kRntDa', defaultMessage: '24 hours' },
  LAST_WEEK: { id: 'bqM0Y7', defaultMessage: '7 days' },
  LAST_MONTH: { id: 'RyKO5s', defaultMessage: '30 days' },
  ALL_TIME: { id: 'voh/vy', defaultMessage: 'All time' },
  // Clips that the channel has picked.
  featured: { id: 'ProfileClips.featured', defaultMessage: 'Featured' },
  // Clips that this user made.
  created: { id: 'ProfileClips.created', defaultMessage: 'Created' },
  reacted: { id: 'ProfileClips.reacted', defaultMessage: 'Reacted to' },
});

interface FilterProps {
  label: string;
  selected: boolean;
  onPress(): void;
  testID: string;
}

/**
 * The variant shows the selection only to the eye, so the accessibility state repeats it for
 * screen readers.
 */
const Filter = ({ label, selected, ...button }: FilterProps) => (
  <Button
    {...button}
    size="small"
    variant={selected ? 'primary' : 'secondary'}
    accessibilityState={{ selected }}
  >
    {label}
  </Button>
);

interface ClipsFilterBarProps {
  filters: ClipsFilters;
  /**
   * Hides only the chip. The caller has to keep the view off "reacted" while this is false, or no
   * chip would be selected and the periods would be gone.
   */
  offersReacted: boolean;
  onChange(filters: ClipsFilters): void;
}

/** A chip shows as selected only while it applies to the current view. */
export function ClipsFilterBar({ filters, offersReacted, onChange }: ClipsFilterBarProps) {
  const { formatMessage } = useIntl();
  const trackTap = useChannelProfileInteractionTracking();
  const { view } = filters;
  // The stored featuredOnly outlives a change of view. With it set, choosing "created" deselects
  // the featured chip, and pressing "created" again brings it back selected. Pressing the featured
  // chip from "created" goes to the channel view with featuredOnly true.
  const isFeatured = view === 'channel' && filters.featuredOnly;

  const chip = (name: keyof typeof labels, selected: boolean, change: Partial<ClipsFilters>) => (
    <Filter
      key={name}
      label={formatMessage(labels[name])}
      selected={selected}
      onPress={() => {
        // LAST_DAY is tracked as `clips_filter_last_day`. Turning a chip off sends the same name
        // as turning it on.
        trackTap(`clips_filter_${name.toLowerCase()}`);
        onChange({ ...filters, ...change });
      }}
      testID={`channel-profile-clips-filter-${name}`}
    />
  );
  // Pressing the selected view again returns to the channel view, which has no chip of its own.
  const viewChip = (name: Exclude<ChannelProfileClipsView, 'channel'>) =>
    chip(name, view === name, { view: view === name ? 'channel' : name });

  return (
    <View style={styles.bar}>
      <View style={styles.chips}>
        {chip('featured', isFeatured, { view: 'channel', featuredOnly: !isFeatured })}
        {viewChip('created')}
        {offersReacted && viewChip('reacted')}
      </View>
      {view !== 'reacted' && (
        <View style={styles.chips}>
          {PERIODS.map((period) => chip(period, period === filters.period, { period }))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: spacing.s0300,
    rowGap: spacing.s0100,
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0150,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1, gap: spacing.s0100 },
});
