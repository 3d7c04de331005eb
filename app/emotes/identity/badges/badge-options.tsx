import type { ReactNode } from 'react';
import { Swatch, SwatchGroup } from '../swatch';
import { BadgeImage, type DisplayBadge } from './badge-image';

export interface BadgeChoice {
  badges: readonly DisplayBadge[];
  selected: DisplayBadge | undefined;
}

interface BadgeOptionsProps extends BadgeChoice {
  label: string;
  onSelect(badge: DisplayBadge): void;
  /** An option that comes before the badges. */
  children?: ReactNode;
  testID: string;
}

export const BadgeOptions = ({ label, badges, selected, onSelect, children, testID }: BadgeOptionsProps) => (
  <SwatchGroup label={label}>
    {children}
    {badges.map((badge) => (
      <Swatch
        key={badge.id}
        label={badge.title ?? ''}
        selected={badge === selected}
        onPress={() => badge !== selected && onSelect(badge)}
        testID={`${testID}-${badge.setID}`}
      >
        <BadgeImage badge={badge} size={24} />
      </Swatch>
    ))}
  </SwatchGroup>
);
