export { GifBrandArtwork } from './brand';
export { GifPickerFtueCallout, GifPickerUpsellBanner, GifUgcDisclosureCard } from './cards';
