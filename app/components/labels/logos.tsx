import Svg, { G, Path, type SvgProps } from 'react-native-svg';
import { LOGO_FLAME, LOGO_GOGGLES, LOGO_WORDMARK } from '../icons/paths';

// Callers may override size, view box and fill, but not the paths.

/** The mascot, for empty states. */
export const RawSvgDeadWispel = (props: SvgProps) => (
  <Svg width={30} height={30} viewBox="0 0 30 30" {...props}>
    <Path
      fill="#B5B5BF"
      d="M15.9 1.6c1.3 3.6 3.4 5.3 5.2 6.2.5-1 .6-1.9.5-2.9-.1-1.1 1.2-1.6 1.9-.8 2.2 2.6 3.5 6.9 3.5 12.3a12 12 0 0 1-24 .1C3 10.2 9.6 9 12.8 1.8c.6-1.5 2.5-1.6 3.1-.2"
    />
    <Path
      fill="#53535F"
      d="m9.7 14.3 1.3 1.3 1.3-1.3a.8.8 0 0 1 1.1 1.1l-1.3 1.3 1.3 1.3a.8.8 0 0 1-1.1 1.1L11 17.8l-1.3 1.3A.8.8 0 0 1 8.6 18l1.3-1.3-1.3-1.3a.8.8 0 0 1 1.1-1.1m8 0 1.3 1.3 1.3-1.3a.8.8 0 0 1 1.1 1.1l-1.3 1.3 1.3 1.3a.8.8 0 0 1-1.1 1.1L19 17.8l-1.3 1.3a.8.8 0 0 1-1.1-1.1l1.3-1.3-1.3-1.3a.8.8 0 0 1 1.1-1.1M12.8 22h4.4a.8.8 0 0 1 0 1.6h-4.4a.8.8 0 0 1 0-1.6"
    />
  </Svg>
);
RawSvgDeadWispel.displayName = 'RawSvgDeadWispel';

export const RawSvgLogoWispel = (props: SvgProps) => (
  <Svg width={24} height={28} viewBox="0 0 24 28" {...props}>
    <G fillRule="evenodd">
      <Path d={LOGO_FLAME} />
      <Path fill="#FFF" d={LOGO_GOGGLES} />
    </G>
  </Svg>
);
RawSvgLogoWispel.displayName = 'RawSvgLogoWispel';

export const RawSvgLogoVexoraWordmark = (props: SvgProps) => (
  <Svg width={65} height={16} viewBox="0 0 65 16" {...props}>
    <Path fillRule="evenodd" d={LOGO_WORDMARK} />
  </Svg>
);
RawSvgLogoVexoraWordmark.displayName = 'RawSvgLogoVexoraWordmark';
