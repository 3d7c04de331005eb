import { Image } from 'react-native';
import { CoreImage, type CoreImageProps } from '#app/components';
import { createImageRegistry } from '../model/image-registry';

/** The whole app's image registry, so that all rows share their prefetches. */
const registry = createImageRegistry((url) => Image.prefetch(url));
export const registerCoalescedImage = registry.register;
export const getCoalescedImageRole = registry.roleOf;
export const subscribeCoalescedImage = registry.subscribe;

export interface CoalescedChatImageProps extends CoreImageProps {
  /** No effect: the platform's image view always keeps the old image until the new one has loaded. */
  holdPreviousImage?: boolean;
}

export const CoalescedChatImage = ({ holdPreviousImage: _, ...image }: CoalescedChatImageProps) => (
  <CoreImage {...image} />
);
