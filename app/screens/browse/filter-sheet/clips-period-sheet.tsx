/*
 * Lets the viewer pick the period of the top clips from a group of radio rows. The choice is read
 * from and written to the shared browse filters, and a press also closes the sheet.
 */
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { BottomSheet, defineMessages, RadioRow } from '#app/components';
import { CLIPS_PERIODS, clipsPeriodLabel, periodForSelection, useBrowseFilters } from '../filters';

const messages = defineMessages({
  title: { id: 'BrowseClipsPeriod.title', defaultMessage: 'Top clips from' },
});

export function ClipsPeriodSheet({ visible, onClose }: { visible: boolean; onClose(): void }) {
  const intl = useIntl();
  // The selection can also be 'RECOMMENDED', which has no row here. It maps to the default period,
  // so the '24 hours' row is then checked.
  const chosen = useBrowseFilters((state) => periodForSelection(state.clipsPeriod));
  const setClipsPeriod = useBrowseFilters((state) => state.setClipsPeriod);
  const title = intl.formatMessage(messages.title);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={title} testID="category-period-sheet">
      <View accessibilityRole="radiogroup" accessibilityLabel={title}>
        {CLIPS_PERIODS.map((period) => (
          <RadioRow
            key={period}
            label={clipsPeriodLabel(intl, period)}
            checked={period === chosen}
            onPress={() => {
              // Runs for the checked row too, so pressing '24 hours' while 'RECOMMENDED' is
              // selected asks for 'LAST_DAY' explicitly.
              setClipsPeriod(period);
              onClose();
            }}
            testID={`category-filter-period-${period}`}
          />
        ))}
      </View>
    </BottomSheet>
  );
}
