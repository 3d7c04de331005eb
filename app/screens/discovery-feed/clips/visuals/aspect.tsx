/*
 * Keeps one stored preference for portrait or landscape and applies it to clips. The button writes
 * it, while the two hooks read it to name the orientation and to pick the asset to display. Since
 * the key isn't tied to a clip, a press on one clip affects the others too.
 */
import { useIntl } from 'react-intl';
import { defineMessages, IconButton, IconFill, IconFit } from '#app/components';
import { createStorageKey, useStorage } from '#app/storage';
import { type ClipAsset, getDisplayedAsset, hasMultipleAssetTypes, OVERLAY_ICON_COLOR } from '../../model';

const messages = defineMessages({
  showLandscape: { id: 'ZRyMd3', defaultMessage: 'Show landscape version' },
  showPortrait: { id: 'aEquFb', defaultMessage: 'Show portrait version' },
});

const clipPreferPortrait = createStorageKey('clipPreferPortrait', true);

type Assets = readonly ClipAsset[] | null | undefined;

/**
 * Turns the stored boolean into the name that `getDisplayedAsset` takes.
 */
export const usePreferredClipOrientation = () =>
  useStorage(clipPreferPortrait).value ? 'portrait' : 'landscape';

/** The asset in the orientation that the viewer prefers, where the clip has it. */
export const useDisplayedAsset = (assets: Assets): ClipAsset | undefined =>
  getDisplayedAsset(assets, usePreferredClipOrientation());

interface AspectRatioButtonProps {
  assets: Assets;
  onItemClick(subsection: string): void;
  testID: string;
}

/** Switches all clips between portrait and landscape. Renders nothing for a clip that has only one. */
export function AspectRatioButton({ assets, onItemClick, testID }: AspectRatioButtonProps) {
  const { formatMessage } = useIntl();
  const { value: isPortrait, setValue } = useStorage(clipPreferPortrait);
  // Must stay below the hooks, which React needs to run in the same order on every render.
  if (!hasMultipleAssetTypes(assets)) return null;
  // Icon and label show what a press leads to, not the current state: in portrait they offer
  // landscape.
  const Icon = isPortrait ? IconFit : IconFill;
  return (
    <IconButton
      icon={<Icon size={24} fillColor={OVERLAY_ICON_COLOR} />}
      accessibilityLabel={formatMessage(isPortrait ? messages.showLandscape : messages.showPortrait)}
      onPress={() => {
        // Reports the orientation being switched to, so a press in portrait sends
        // "show_landscape_video" and then stores false.
        onItemClick(isPortrait ? 'show_landscape_video' : 'show_portrait_video');
        setValue(!isPortrait);
      }}
      testID={testID}
    />
  );
}
