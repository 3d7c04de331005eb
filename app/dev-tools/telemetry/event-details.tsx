/*
 * Shows one captured event in full, with its name in a header beside a back button and its
 * properties in a scrolling list below. It holds no state: the parent decides which event is open
 * and closes it through onBack.
 */
import { StyleSheet, View } from 'react-native';
import { BackButton, CoreText, spacing } from '#app/components';
import type { CapturedKavelEvent } from '#app/telemetry';
import { Heading, Note, TAB_PADDING, TabScroll } from '../controls';
import { formatValue } from './format-value';

/**
 * The value can be of any type, so formatValue turns it into text before it is rendered.
 */
const PropertyRow = ({ name, value }: { name: string; value: unknown }) => (
  <View style={styles.property} testID={`kavel-detail-prop-${name}`}>
    <View style={styles.name}>
      <Note>{name}</Note>
    </View>
    <View style={styles.fill}>
      <CoreText type="caption">{formatValue(value)}</CoreText>
    </View>
  </View>
);

export function KavelEventDetails({ event, onBack }: { event: CapturedKavelEvent; onBack(): void }) {
  // Sorts by property name so that the same kind of event reads alike each time. Object.entries
  // returns a new array, so sorting in place leaves the captured event untouched.
  const properties = Object.entries(event.properties).sort(([a], [b]) => a.localeCompare(b));
  return (
    <View style={styles.fill} testID="kavel-event-details">
      <View style={styles.header}>
        <BackButton
          accessibilityLabel="Back to Kavel event list"
          onPress={onBack}
          testID="kavel-detail-back"
        />
        <View style={styles.fill}>
          <Heading numberOfLines={1}>{event.name}</Heading>
        </View>
      </View>
      <TabScroll testID="kavel-detail-scroll">
        {properties.length === 0 && <Note testID="kavel-detail-empty">Event contains no properties.</Note>}
        {properties.map(([name, value]) => (
          <PropertyRow key={name} name={name} value={value} />
        ))}
      </TabScroll>
    </View>
  );
}

/**
 * A name takes at most 45% of the row and doesn't shrink, and the value fills the rest, so a long
 * name can't push its value out.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', paddingTop: spacing.s0100, paddingEnd: TAB_PADDING },
  property: { flexDirection: 'row', gap: spacing.s0100 },
  name: { maxWidth: '45%', flexShrink: 0 },
});
