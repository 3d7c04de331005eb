/*
 * Lays out one feed event with its icon, title, subtitle and either its age or its time of day.
 * The age is computed from the clock during render, so a timer forces renders to keep it from
 * going stale.
 */
import { type ReactNode, useEffect, useReducer } from 'react';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatRelativeTime, formatTime } from '#web/platform';

const REFRESH_MS = 120_000;
const HOUR_MS = 3_600_000;

/**
 * Lets a long unbroken word wrap. The `minWidth={0}` on the same box is needed too, since a flex
 * item otherwise won't shrink below its content.
 */
const BREAK_LONG_WORDS = { overflowWrap: 'anywhere', hyphens: 'auto' } as const;

interface ActivityFeedItemProps {
  createdAt: Date;
  icon: ReactNode;
  title: ReactNode;
  subtitle: ReactNode;
  /** Shows the time of day in place of the age. */
  exactTime?: boolean;
  extraContent?: ReactNode;
}

function formatAge(createdAt: Date): string {
  // The absolute difference also covers a date slightly ahead of this device's clock. An event 59
  // minutes old is formatted in minutes; at exactly 60 the formatter's default units apply.
  const isRecent = Math.abs(Date.now() - createdAt.getTime()) < HOUR_MS;
  return formatRelativeTime(createdAt, isRecent ? { units: 'minute' } : undefined);
}

/** One event of a feed. It re-renders every two minutes to keep its age current. */
export function ActivityFeedItem({
  createdAt,
  icon,
  title,
  subtitle,
  exactTime,
  extraContent,
}: ActivityFeedItemProps) {
  // The count itself is never read; changing it is what makes React render again.
  const [, refresh] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const timer = setInterval(refresh, REFRESH_MS);
    // Without this, the timer would go on after the item has left the feed.
    return () => clearInterval(timer);
  }, []);

  return (
    <LayoutBox display="flex" alignItems="flex-start" gap={1} minWidth={0}>
      <LayoutBox aria-hidden display="flex" flexShrink={0} margin={{ top: '0.2rem' }}>
        {icon}
      </LayoutBox>
      <LayoutBox minWidth={0} style={BREAK_LONG_WORDS}>
        <TextElement bold>{title}</TextElement>
        <TextElement color="alt-2">
          {subtitle}
          {'\u00a0•\u00a0'}
          {exactTime ? formatTime(createdAt, 'short') : formatAge(createdAt)}
        </TextElement>
        {extraContent && <LayoutBox color="alt-2">{extraContent}</LayoutBox>}
      </LayoutBox>
    </LayoutBox>
  );
}
