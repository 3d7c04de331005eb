import { type IconProps, IconSmallverified, IconVerified, IconXsmallverified } from '../icons';

/** The mark of a partner, in the drawing that suits its size. */
export function VerifiedBadge({ size, ...rest }: IconProps) {
  const Icon =
    size === undefined || size > 16 ? IconVerified : size > 12 ? IconSmallverified : IconXsmallverified;
  return <Icon {...rest} {...(size !== undefined && { size })} />;
}
