import type { ReactNode } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacing, useTheme } from '#app/components';
import { CollapsingPickerChrome } from '#app/emotes/picker';
import { keyboard } from '#app/platform';
import type { TheatreLayoutMode } from '#app/theatre-session';
import { PaletteGifs, useOffersGifs, usePaletteState } from '../gifs';
import { EmoteTray } from './emote-tray';
import { PaletteTabs } from './palette-tabs';
import { ResizablePaletteSheet } from './resizable-palette-sheet';

const TABS_HEIGHT = 40;

interface EmotePaletteProps {
  layoutMode: TheatreLayoutMode;
  /** The compact height: that of the keyboard which the palette replaces. */
  surfaceHeight: number;
  onOpenKeyboard(): void;
  onClose(): void;
}

/** One tab's body. A hidden one keeps its layout, and so its scroll position. */
const Region = ({ isShown, testID, children }: { isShown: boolean; testID: string; children: ReactNode }) => (
  <View
    style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}
    pointerEvents={isShown ? 'auto' : 'none'}
    aria-hidden={!isShown}
    testID={testID}
  >
    {children}
  </View>
);

/** The chat input's emote tray: a resizable sheet with the emote picker and, where offered, the GIF picker. */
export function EmotePalette({ layoutMode, surfaceHeight, onOpenKeyboard, onClose }: EmotePaletteProps) {
  const backgroundColor = useTheme().colors.backgroundBase;
  const offersGifs = useOffersGifs();
  const [chosenTab, setTab] = usePaletteState('tab');
  const tab = offersGifs ? chosenTab : 'emotes';
  const tabs = offersGifs && (
    <PaletteTabs
      tab={tab}
      onSelect={(next) => {
        // The hidden tab's search field would keep it.
        keyboard().dismiss();
        setTab(next);
      }}
    />
  );
  return (
    <ResizablePaletteSheet compactTarget={surfaceHeight} onClose={onClose}>
      {(setLarge) => (
        <View style={styles.fill}>
          <Region isShown={tab === 'emotes'} testID="emote-palette-emotes">
            <CollapsingPickerChrome
              active={tab === 'emotes'}
              rebaseScrollOnActivate
              crashAnimationFeature="emote_chrome"
              estimatedChromeHeight={offersGifs ? TABS_HEIGHT : 0}
              chrome={tab === 'emotes' && tabs}
              chromeStyle={[styles.chrome, { backgroundColor }]}
              chromeTestID="emote-picker-chrome"
            >
              {(chrome) => (
                <EmoteTray
                  contentInsetTop={chrome.chromeHeight}
                  onScroll={chrome.onScroll}
                  onScrollBeginDrag={chrome.onScrollBeginDrag}
                  onProgrammaticScroll={chrome.onPinnedScroll}
                  onCategoryJump={chrome.revealChrome}
                  collapseSheet={() => setLarge(false)}
                  onOpenKeyboard={onOpenKeyboard}
                  isHidden={tab !== 'emotes'}
                />
              )}
            </CollapsingPickerChrome>
          </Region>
          {offersGifs && (
            <Region isShown={tab === 'gifs'} testID="emote-palette-gifs">
              <PaletteGifs
                active={tab === 'gifs'}
                tabsSlot={tab === 'gifs' && tabs}
                layoutMode={layoutMode}
                onSearchFocus={() => setLarge(true)}
                onClose={onClose}
              />
            </Region>
          )}
        </View>
      )}
    </ResizablePaletteSheet>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  chrome: { paddingHorizontal: spacing.s0100 },
  // In a browser, `visibility` also takes the region out of the tab order.
  hidden: Platform.OS === 'web' ? ({ visibility: 'hidden' } as ViewStyle) : { opacity: 0 },
});
