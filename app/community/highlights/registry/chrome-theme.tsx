import { type ReactNode, useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { type ThemeName, ThemeRegion } from '#app/components';
import { createKeyedMap, useKeyedValue } from '../../kernel';

/** The published chrome themes, by highlight id and owner. The first one published counts. */
const regions = createKeyedMap<ReadonlyMap<object, ThemeName>>();

const firstTheme = (owners: ReadonlyMap<object, ThemeName> | undefined) => owners?.values().next().value;

export function setChromeThemeRegion(region: string, owner: object, theme: ThemeName): void {
  const owners = regions.get(region);
  if (owners?.get(owner) !== theme) regions.set(region, new Map(owners).set(owner, theme));
}

export function clearChromeThemeRegion(region: string, owner: object): void {
  const owners = new Map(regions.get(region));
  if (owners.delete(owner)) regions.set(region, owners.size > 0 ? owners : undefined);
}

export const useChromeThemeRegion = (region: string) => firstTheme(useKeyedValue(regions, region));

/** Themes the host's chrome over a card with dark or light artwork. `region` is the highlight's id. */
export function usePublishChromeThemeRegion(region: string, theme: ThemeName): void {
  const [owner] = useState({});
  useLayoutEffect(() => {
    setChromeThemeRegion(region, owner, theme);
    return () => clearChromeThemeRegion(region, owner);
  }, [region, theme, owner]);
}

interface ChromeThemeRegionWrapperProps {
  highlightID: string;
  testID: string;
  children: ReactNode;
}

/** Renders the chrome in the theme that the highlight's card has published, if any. */
export function ChromeThemeRegionWrapper({ highlightID, testID, children }: ChromeThemeRegionWrapperProps) {
  const theme = useChromeThemeRegion(highlightID);
  if (!theme) return children;
  return (
    <ThemeRegion theme={theme} style={styles.region} testID={testID}>
      {children}
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  region: { alignSelf: 'flex-start', backgroundColor: 'transparent', pointerEvents: 'box-none' },
});
