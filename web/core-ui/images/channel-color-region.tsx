import { type ReactNode, useMemo } from 'react';
import { TokenOverrideRegion } from '../theme';

const HEX_COLOR = /^#?((?:[\da-f]{3}){1,2})$/i;

export interface ChannelColorRegionProps {
  /** The colour as three or six hex digits. Channels set it, so anything else is ignored rather than put into CSS. */
  inputColor?: string | null;
  children?: ReactNode;
}

/** Makes a channel's colour the accent colour of its content. */
export function ChannelColorRegion({ inputColor, children }: ChannelColorRegionProps) {
  const digits = inputColor?.match(HEX_COLOR)?.[1];
  const overrides = useMemo(() => (digits ? { 'color-accent': `#${digits}` } : undefined), [digits]);
  return <TokenOverrideRegion tokenOverrides={overrides}>{children}</TokenOverrideRegion>;
}
