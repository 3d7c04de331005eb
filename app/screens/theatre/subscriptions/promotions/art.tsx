import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import type { TheatrePromo } from './promo';

const SIZE = 32;
const GOLD = '#ffd23f';
const INK = '#3b1d6e';

/** A price tag for a subscription, a parcel for gifts. */
export const PromoArt = ({ product }: Pick<TheatrePromo, 'product'>) => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 32 32" aria-hidden>
    {product === 'subscription' ? (
      <G>
        <Path d="M17 3h9a3 3 0 0 1 3 3v9l-13 13a3 3 0 0 1-4 0l-8-8a3 3 0 0 1 0-4Z" fill={GOLD} />
        <Circle cx={24} cy={8} r={1.8} fill={INK} />
        <Path d="m15.5 11 1.7 3.5 3.8.5-2.8 2.7.7 3.8-3.4-1.8-3.4 1.8.7-3.8L10 15l3.8-.5Z" fill={INK} />
      </G>
    ) : (
      <G>
        <Path
          d="M16 11C9 11 7 4 11 4c3 0 5 4 5 7 0-3 2-7 5-7 4 0 2 7-5 7Z"
          fill="none"
          stroke="#ff8fb8"
          strokeWidth={2}
        />
        <Rect x={6} y={15} width={20} height={14} rx={2} fill="#f2b01e" />
        <Rect x={4} y={11} width={24} height={6} rx={2} fill={GOLD} />
        <Rect x={14} y={11} width={4} height={18} fill="#ff8fb8" />
      </G>
    )}
  </Svg>
);
