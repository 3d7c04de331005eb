/*
 * Builds the list of benefit pages from the channel's data and shows it as a pager with dots. The
 * page-turn hook owns the current index; the pager, the dots and touches report back to it through
 * pickPage. The same index and the page names go to tracking. Pages learn whether they are in
 * view, so that those out of sight can rest.
 */
import { memo, type ReactNode, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { TierNumber } from '#app/commerce/subscriptions';
import {
  createThemeStyles,
  DotTabsBar,
  defineMessages,
  spacing,
  useAnimationEngine,
  useTheme,
} from '#app/components';
import { TabPager } from '#app/components/pager';
import { useEmoteLevelingEnabled } from '#app/emotes/chests';
import { useScreenReaderEnabled } from '#app/platform';
import { useIsStill } from '../effects';
import { useBenefitsMarqueeData } from './data';
import {
  MarqueeChannelSupportPage,
  MarqueeGifsPage,
  MarqueeLegendaryEmotesPage,
  MarqueePopcornPage,
  MarqueeSubBadgesPage,
  MarqueeTierPage,
  useMarqueeAccentColor,
  useMarqueePageHeight,
} from './pages';
import { type MarqueeSession, useMarqueeTracking } from './tracking';
import { usePageTurns } from './use-page-turns';

const messages = defineMessages({
  dot: { id: 'BenefitsMarquee.dot', defaultMessage: 'Benefit {number, number} of {count, number}' },
});

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    marquee: { gap: spacing.s0050 },
    strip: { overflow: 'hidden', borderRadius: radii.large, backgroundColor: colors.backgroundAlt2 },
  }),
);

/**
 * The name is also the pager's key, so it has to be unique within the list.
 */
interface Page {
  /** Names the page in analytics. */
  name: string;
  /**
   * True for the current page and for any page that is partly visible during a swipe.
   */
  render(isInView: boolean): ReactNode;
}

interface BenefitsMarqueeProps extends MarqueeSession {
  selectedTier: TierNumber;
}

/** The strip of pages that shows what a subscription brings. A turning page re-renders nothing around it. */
export const BenefitsMarquee = memo(function BenefitsMarquee({
  selectedTier: tier,
  ...session
}: BenefitsMarqueeProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  const height = useMarqueePageHeight();
  const engine = useAnimationEngine();
  // The request depends on the channel, not on the tier, so choosing another tier just reads
  // another entry of tierData.
  const { data, tierData, gifsUpsellTier, loading } = useBenefitsMarqueeData({
    channelID: session.channelId,
    gifs: true,
  });
  const hasLegendaryEmotes = useEmoteLevelingEnabled(session.channelId);
  const accentColor = useMarqueeAccentColor(data?.brandColor ?? '');

  // The order of the add calls is the order on screen. The list is rebuilt on every render and
  // stays empty while the first request runs.
  const pages: Page[] = [];
  const add = (name: string, render: Page['render']) => pages.push({ name, render });
  // The tier is part of the name, so another tier counts as a new page, with its own key and its
  // own report.
  if (data) {
    add(`tier_${tier}`, (isInView) => (
      <MarqueeTierPage
        tier={tier}
        benefits={tierData[tier]}
        channel={data}
        engine={engine}
        isInView={isInView}
      />
    ));
  }
  // If the request has failed, the pages that need nothing of the channel remain.
  if (data || (session.channelId && !loading)) {
    if (gifsUpsellTier) add('gifs', () => <MarqueeGifsPage tier={gifsUpsellTier} />);
    add('sub_badges', (isInView) => <MarqueeSubBadgesPage badges={data?.badges ?? []} isActive={isInView} />);
    add('ad_free', (isInView) => <MarqueePopcornPage isActive={isInView} />);
    if (hasLegendaryEmotes) add('legendary_emotes', () => <MarqueeLegendaryEmotesPage />);
  }
  // The support page speaks of the channel by name, so it is left out when there is none, even if
  // the other data is there.
  if (data?.channelName) {
    add('channel_support', (isInView) => (
      <MarqueeChannelSupportPage
        channelName={data.channelName}
        avatarUrl={data.avatarUrl}
        accentColor={accentColor}
        isActive={isInView}
      />
    ));
  }

  // Taken from the same list as the pager's pages, so that currentPage means the same page in
  // both.
  const pageNames = pages.map(({ name }) => name);
  // Both hooks are called up front. Inside the && below, the second would be skipped whenever the
  // first settles the answer, and the order of hooks would change.
  const [isStill, hasScreenReader] = [useIsStill(engine), useScreenReaderEnabled()];
  const { currentPage, pickPage } = usePageTurns({
    pageNames,
    tier,
    turnsByItself: !isStill && !hasScreenReader,
  });
  // The pager's visible range. Halfway through a swipe from page 1 to 2 it is 1 to 2, and both
  // pages are active; at rest the current page is enough.
  const [inView, setInView] = useState({ first: 0, last: 0 });
  useMarqueeTracking({ ...session, currentPage, pageNames });

  return (
    <View style={styles.marquee} testID="benefits-marquee">
      {/* A touch stops the timer, so that no page turns under the finger. */}
      <View style={[styles.strip, { height }]} onTouchStart={() => pickPage(currentPage)}>
        <TabPager
          pages={pages.map(({ name, render }, index) => ({
            key: name,
            element: render(index === currentPage || (index >= inView.first && index <= inView.last)),
          }))}
          activePage={currentPage}
          isFocusable
          onPageSettled={pickPage}
          onVisiblePagesChange={(first, last) => setInView({ first, last })}
          testID="benefits-marquee-pager"
        />
      </View>
      <DotTabsBar
        length={pages.length}
        currentIndex={currentPage}
        onDotTabClicked={pickPage}
        dotAccessibilityLabel={(index) =>
          formatMessage(messages.dot, { number: index + 1, count: pages.length })
        }
        testID="benefits-marquee-dots"
      />
    </View>
  );
});
