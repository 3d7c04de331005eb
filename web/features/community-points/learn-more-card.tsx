import type { ReactNode } from 'react';
import { ClickableArea, LayoutBox, TextElement } from '#web/core-ui/layout';
import { usePageStore } from '#web/platform';
import styles from './learn-more-card.module.css';

interface RewardsLearnMoreCardProps {
  expanded: boolean;
  title: string;
  description: string;
  imageURL?: string;
  imageAlt: string;
  /** The icon of the collapsed card. */
  icon: ReactNode;
  /** A button at the foot of the expanded card. It takes its own clicks. */
  button: ReactNode;
  onHeaderClick(): void;
  onBodyClick(): void;
}

/** A card of the reward center that introduces a feature. */
export function RewardsLearnMoreCard(props: RewardsLearnMoreCardProps) {
  const { expanded, title, description, imageURL, imageAlt, icon, button, onHeaderClick, onBodyClick } =
    props;
  const background = usePageStore(({ theme }) => (theme === 'dark' ? 'alt-2' : 'alt'));
  const heading = (
    <TextElement type="span" display="block" fontWeight="semibold">
      {title}
    </TextElement>
  );

  if (!expanded) {
    return (
      <ClickableArea hover={false} borderRadius="large" aria-expanded={false} onClick={onHeaderClick}>
        <LayoutBox
          as="span"
          display="flex"
          alignItems="center"
          gap={1}
          padding={1.5}
          background={background}
          borderRadius="large"
        >
          {icon}
          {heading}
        </LayoutBox>
      </ClickableArea>
    );
  }
  return (
    <LayoutBox position="relative" padding={1.5} background={background} borderRadius="large">
      {/* Covers the card instead of wrapping it: one button must not contain another. */}
      <ClickableArea
        hover={false}
        borderRadius="large"
        className={styles.body}
        aria-label={title}
        aria-expanded
        onClick={onBodyClick}
      />
      <LayoutBox display="flex" alignItems="center" gap={1.5}>
        <img className={styles.image} src={imageURL || undefined} alt={imageAlt} />
        <div>
          {heading}
          <TextElement fontSize="font-size-6" color="alt-2">
            {description}
          </TextElement>
        </div>
      </LayoutBox>
      <LayoutBox position="relative" width="fit-content" margin={{ top: 1.5 }}>
        {button}
      </LayoutBox>
    </LayoutBox>
  );
}
