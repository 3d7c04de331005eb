/*
 * Wraps a specimen in the contexts it renders under: platform services, English messages, safe
 * area, theme and a sheet host. The host sits inside the theme region, so what it renders inherits
 * that theme.
 */
import type { ReactNode } from 'react';
import { IntlProvider } from 'react-intl';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { SheetHost, type ThemeName, ThemeRegion } from '#app/components';
import { PlatformProvider } from '#app/platform';
import { createTestPlatform } from '../kit/platform';

/**
 * Built once per module load and shared by whatever mounts these providers.
 */
const { platform } = createTestPlatform();

/** What every specimen can rely on, in the browser and on the test phone. */
export const StageProviders = ({ theme, children }: { theme: ThemeName; children: ReactNode }) => (
  <PlatformProvider services={platform}>
    <IntlProvider locale="en">
      <SafeAreaProvider>
        <ThemeRegion theme={theme} style={{ backgroundColor: 'transparent' }}>
          <SheetHost>{children}</SheetHost>
        </ThemeRegion>
      </SafeAreaProvider>
    </IntlProvider>
  </PlatformProvider>
);
