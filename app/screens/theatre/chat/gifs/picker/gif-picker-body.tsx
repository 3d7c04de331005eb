import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { CollapsingPickerChrome } from '#app/emotes/picker';
import { clock, useLatestRef } from '#app/platform';
import type { GifRequestParams } from '../../room';
import { GifUgcDisclosureCard } from '../cards';
import { usePaletteState } from '../palette-state';
import { type GifItem, useGifSearch } from '../search';
import { type GifSendOptions, useGifSend } from '../send';
import { GifPickerCooldownBanner, LoadErrorBanner, SendErrorBanner } from './banners';
import { GifPickerGrid } from './gif-grid';
import { GifSearchField } from './search-field';
import { UnderTabs } from './under-tabs';

const SEARCH_SETTLE_MS = 300;

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    chrome: { gap: 8, paddingHorizontal: 8, paddingBottom: 8, backgroundColor: colors.backgroundBase },
  }),
);

function useSettledText(text: string): string {
  const [settled, setSettled] = useState(text);
  useEffect(() => {
    const timer = clock().setTimeout(() => setSettled(text), SEARCH_SETTLE_MS);
    return () => clock().clearTimeout(timer);
  }, [text]);
  return settled;
}

export interface GifPickerBodyProps extends GifSendOptions {
  params: GifRequestParams;
  animated: boolean;
  tabsSlot: ReactNode;
  onSearchFocus?(): void;
}

export function GifPickerBody(props: GifPickerBodyProps) {
  const { active, tabsSlot } = props;
  const styles = stylesOf(useTheme());
  const [searchText, setSearchText] = usePaletteState('gifSearchText');
  const search = useGifSearch(props.params, useSettledText(searchText));
  const sending = useGifSend(props, search.query);
  const { cooldownEndsAt, sendErrorVisible, sendError, finalizePendingAttemptOnDismiss } = sending;
  useEffect(() => finalizePendingAttemptOnDismiss, [finalizePendingAttemptOnDismiss]);
  const send = useLatestRef(sending.send);
  const choose = useCallback((gif: GifItem) => send.current(gif), [send]);

  if (sending.temporarilyUnavailable) {
    return (
      <UnderTabs tabsSlot={tabsSlot}>
        <LoadErrorBanner testID="gif-picker-temp-unavailable" />
      </UnderTabs>
    );
  }
  if (sending.showUgcDisclosure) {
    return (
      <UnderTabs tabsSlot={tabsSlot}>
        <GifUgcDisclosureCard onAccept={sending.acceptUgcDisclosure} onCancel={sending.cancelUgcDisclosure} />
      </UnderTabs>
    );
  }
  return (
    <CollapsingPickerChrome
      active={active}
      // A new search starts at the top, where a hidden chrome would leave a gap.
      pinnedVisible={sendErrorVisible || cooldownEndsAt > 0 || search.gifs.length === 0}
      rebaseScrollOnActivate
      crashAnimationFeature="gif_chrome"
      estimatedChromeHeight={100}
      chromeStyle={styles.chrome}
      chromeTestID="gif-picker-chrome"
      chrome={
        <>
          {tabsSlot}
          <GifSearchField value={searchText} onChangeText={setSearchText} onFocus={props.onSearchFocus} />
          {cooldownEndsAt > 0 && <GifPickerCooldownBanner endsAt={cooldownEndsAt} />}
          {sendError && <SendErrorBanner text={sendError} />}
        </>
      }
    >
      {(chrome) => (
        <GifPickerGrid
          key={search.query}
          search={search}
          chrome={chrome}
          animated={props.animated}
          sendingId={sending.sendingId}
          onChoose={choose}
        />
      )}
    </CollapsingPickerChrome>
  );
}
