import { Image } from 'react-native';
import { CoreImage, type CoreImageProps } from '#app/components';
import { createImageRegistry } from '../model/image-registry';

/** Shared by the whole app. */
const registry = createImageRegistry((url) => Image.prefetch(url));
export const registerCoalescedImage = registry.register;
export const getCoalescedImageRole = registry.roleOf;
export const subscribeCoalescedImage = registry.subscribe;

export interface CoalescedChatImageProps extends CoreImageProps {
  /** Keeps the old image until the new one has loaded, which the platform's image view already does. */
  holdPreviousImage?: boolean;
}

export const CoalescedChatImage = ({ holdPreviousImage: _, ...image }: CoalescedChatImageProps) => (
  <CoreImage {...image} />
);
