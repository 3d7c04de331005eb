import { Pill } from './pill';

export interface LiveLabelProps {
  label: string;
  /** The colour of the outline that sets the badge off from what it overlaps. "inherit" takes `--mask-background`. */
  maskBackground: string;
}

/** The badge of a live channel. */
export function LiveLabel({ label, maskBackground }: LiveLabelProps) {
  const mask = maskBackground === 'inherit' ? 'var(--mask-background, transparent)' : maskBackground;
  return (
    <Pill
      type="live"
      label={label}
      className="vx-live-label"
      padding={{ x: 0.5, y: '0.1rem' }}
      style={{ boxShadow: `0 0 0 0.2rem ${mask}` }}
    />
  );
}
