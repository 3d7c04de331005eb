import { StyleSheet, View } from 'react-native';
import { LoadingSpinner } from '#app/components';
import { TrayContainer } from '#app/components/trays';
import type { GifPickerSurface } from '../../room';
import { GifPickerUpsellBanner } from '../cards';
import { LoadErrorBanner } from './banners';
import { GifPickerBody, type GifPickerBodyProps } from './gif-picker-body';
import { UnderTabs } from './under-tabs';

type GifPickerTrayProps = Omit<GifPickerBodyProps, 'params'> & Omit<GifPickerSurface, 'entitled'>;

function Contents({ loadState, contents, params, ...body }: GifPickerTrayProps) {
  const { tabsSlot } = body;
  if (loadState.status === 'unfetched' || loadState.status === 'fetching') {
    return (
      <UnderTabs tabsSlot={tabsSlot}>
        <View style={styles.loading}>
          <LoadingSpinner />
        </View>
      </UnderTabs>
    );
  }
  if (loadState.status === 'fetched') {
    const tier = loadState.config.purchasableGifTier;
    if (contents === 'tiered_sub_cta' && tier !== null) {
      return (
        <UnderTabs tabsSlot={tabsSlot} testID="gif-picker-upsell-scroll">
          <GifPickerUpsellBanner tier={tier} />
        </UnderTabs>
      );
    }
    if (contents !== 'tiered_sub_cta' && params) return <GifPickerBody {...body} params={params} />;
  }
  return (
    <UnderTabs tabsSlot={tabsSlot}>
      <LoadErrorBanner testID="gif-picker-load-error" />
    </UnderTabs>
  );
}

/** The palette's GIFs tab: the picker, the offer of a tier with GIFs, or why there is neither. */
export const GifPickerTray = (props: GifPickerTrayProps) => (
  <TrayContainer scrollable={false} fillHeight flush hideTopBorder testID="gif-picker-tray">
    <Contents {...props} />
  </TrayContainer>
);

const styles = StyleSheet.create({
  loading: {
    flexGrow: 1,
    minHeight: 260,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 24,
  },
});
