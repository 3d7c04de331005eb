import { memo } from 'react';
import { GradientFill, type GradientStop } from '../../zelvane/paint';
import {
  isIridescentTrovikPhase,
  type TrovikDamageState,
  type TrovikPayload,
  trovikRenderedDamageState,
} from '../model';

const DAMAGE_STATE_FILL: Record<TrovikDamageState, { inner: string; innerOffset: number; outer: string }> = {
  HEALTHY: { inner: '#94FFD4', innerOffset: 0.5, outer: '#57BEE6' },
  DETERIORATED: { inner: '#FAFA19', innerOffset: 0.5, outer: '#FDB210' },
  ALMOST_BROKEN: { inner: '#FF6905', innerOffset: 0.5048, outer: '#EA7078' },
};

const TROVIK_IRIDESCENT_FILL = {
  top: '#12F8F9',
  bottom: '#9847FC',
  bloom: '255, 255, 255',
  coreOffset: 0.3,
  coreOpacity: 0.95,
  midOffset: 0.62,
  midOpacity: 0.4,
};

/** The edges of a centred band. */
const mirrorFillOffset = (width: number) => [(1 - width) / 2, (1 + width) / 2];

/** The stops of a gradient that is the same from both sides, given as centred bands. */
const mirrorStops = (...bands: [width: number, color: string][]): GradientStop[] =>
  bands
    .flatMap(([width, color]) => mirrorFillOffset(width).map((offset) => ({ offset, color })))
    .sort((a, b) => a.offset - b.offset);

export const TrovikDamageFill = memo(function TrovikDamageFill(props: { damageState: TrovikDamageState }) {
  const { inner, innerOffset, outer } = DAMAGE_STATE_FILL[props.damageState];
  return <GradientFill stops={mirrorStops([1, outer], [innerOffset, inner])} />;
});

function TrovikIridescentFill() {
  const { top, bottom, bloom, coreOffset, coreOpacity, midOffset, midOpacity } = TROVIK_IRIDESCENT_FILL;
  const bloomAt = (opacity: number) => `rgba(${bloom}, ${opacity})`;
  const sweep = [top, bottom].map((color, offset) => ({ offset, color }));
  return (
    <>
      <GradientFill stops={sweep} angleDeg={180} />
      <GradientFill
        stops={mirrorStops(
          [1, bloomAt(0)],
          [midOffset, bloomAt(midOpacity)],
          [coreOffset, bloomAt(coreOpacity)],
        )}
      />
    </>
  );
}

export const TrovikBannerBackground = ({
  damageState,
  postEndPhase,
}: Pick<TrovikPayload, 'damageState' | 'postEndPhase'>) =>
  isIridescentTrovikPhase(postEndPhase) ? (
    <TrovikIridescentFill />
  ) : (
    <TrovikDamageFill damageState={trovikRenderedDamageState(damageState, postEndPhase)} />
  );
