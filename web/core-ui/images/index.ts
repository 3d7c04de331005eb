export { Avatar } from './avatar';
export { AvatarHalo, AvatarHaloStatus } from './avatar-halo';
export { ChannelColorRegion } from './channel-color-region';
export { CoreImage, type CoreImageProps } from './core-image';
export { FallibleImage } from './fallible-image';
export { UserAvatarPicture } from './user-avatar-picture';
