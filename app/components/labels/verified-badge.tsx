import { type IconProps, IconSmallverified, IconVerified, IconXsmallverified } from '../icons';

/** The partner badge, in the artwork that suits its size. */
export function VerifiedBadge({ size, ...rest }: IconProps) {
  const Icon =
    size === undefined || size > 16 ? IconVerified : size > 12 ? IconSmallverified : IconXsmallverified;
  return <Icon {...rest} {...(size !== undefined && { size })} />;
}
