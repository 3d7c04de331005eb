import { Image } from 'react-native';
import { CoreImage, type CoreImageProps } from '#app/components';
import { createImageRegistry } from '../model/image-registry';

/** The whole app's. */
const registry = createImageRegistry((url) => Image.prefetch(url));
export const registerCoalescedImage = registry.register;
export const getCoalescedImageRole = registry.roleOf;
export const subscribeCoalescedImage = registry.subscribe;

export interface CoalescedChatImageProps extends CoreImageProps {
  /** Asks to keep the old picture until the new one has come, which the platform's image view does by itself. */
  holdPreviousImage?: boolean;
}

export const CoalescedChatImage = ({ holdPreviousImage: _, ...image }: CoalescedChatImageProps) => (
  <CoreImage {...image} />
);
