export {
  automaticRewardImageSources,
  emoteModifierName,
  type ModifiableEmote,
  withEmoteModifier,
} from './modifiers';
export {
  type DensityMap,
  EmoteSize,
  emoteImageURL,
  emoteSizeByName,
  isEmoteSizeName,
  type ThemedSources,
  themedEmoteSources,
} from './sources';
export { ThemedImage } from './themed-image';
