/*
 * Draws one pressable row per entry of the country list, in that list's order, and hands the
 * pressed entry back whole. It keeps no state: the owner passes the selected region and decides
 * what a choice leads to.
 */
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, MINIMUM_HIT_AREA } from '#app/components';
import { COUNTRY_CODES, type CountryCodeEntry } from './countries';

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: MINIMUM_HIT_AREA,
  },
});

interface CountryPickerViewProps {
  selectedRegion: string;
  onSelect(country: CountryCodeEntry): void;
  testID: string;
}

export function CountryPickerView({ selectedRegion, onSelect, testID }: CountryPickerViewProps) {
  return (
    <View testID={testID}>
      {COUNTRY_CODES.map((country) => {
        const { regionCode, dialCode, flag } = country;
        // Compares regions, because a calling code can't tell them apart: US and CA both have +1,
        // and both rows would be marked.
        const selected = regionCode === selectedRegion;
        return (
          <CoreInteractive
            key={regionCode}
            accessibilityRole="button"
            accessibilityLabel={`${regionCode}, +${dialCode}`}
            accessibilityState={{ selected }}
            onPress={() => onSelect(country)}
            style={styles.row}
            testID={`${testID}-${regionCode}`}
          >
            <CoreText bold={selected} color={selected ? 'link' : 'base'}>{`${flag}  ${regionCode}`}</CoreText>
            <CoreText color="alt-2" tabularNums>{`+${dialCode}`}</CoreText>
          </CoreInteractive>
        );
      })}
    </View>
  );
}
