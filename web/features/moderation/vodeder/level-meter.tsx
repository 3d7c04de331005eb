/*
 * Presents a level both as icons and as an ARIA meter, so that the picture and the announced
 * number come from the same two props.
 */
import { SourceIconVodeder, SourceIconVodederFilled } from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import { times } from '#web/platform';

interface VodeDerLevelMeterProps {
  /**
   * Expected to lie between 0 and `totalShields`, because it is announced as given, without
   * clamping.
   */
  filled: number;
  totalShields?: number;
  /** The width of each shield in CSS pixels. */
  size?: number;
  'aria-labelledby'?: string;
}

/** A level as a row of filled and empty shields. */
export function VodeDerLevelMeter({ filled, totalShields = 4, size = 24, ...rest }: VodeDerLevelMeterProps) {
  return (
    <LayoutBox
      {...rest}
      role="meter"
      aria-valuemin={0}
      aria-valuemax={totalShields}
      aria-valuenow={filled}
      display="flex"
      gap={0.5}
    >
      {times(totalShields, (position) => {
        // With `filled` at 2 of 4, positions 0 and 1 are filled, and 2 and 3 stay empty. The icons
        // are hidden from screen readers, which get the meter's value instead.
        const Shield = position < filled ? SourceIconVodederFilled : SourceIconVodeder;
        return (
          <LayoutBox key={position} display="flex" alignItems="center" justifyContent="center">
            <Shield size={size} aria-hidden />
          </LayoutBox>
        );
      })}
    </LayoutBox>
  );
}
