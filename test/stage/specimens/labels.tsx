/*
 * Shows small labels, tags, logos, placeholders, progress bars and notices side by side in their
 * main variants. Nearly everything is static markup with fixed props, and press handlers are
 * empty. Only the logos need a component of their own, because they read theme colours through a
 * hook; the pills come from a list that is mapped to elements.
 */
import { View } from 'react-native';
import {
  ChannelStatusIndicator,
  Chip,
  ContentMetadataTag,
  IconBrowse,
  IconGift,
  IconNotificationInfo,
  IconPlay,
  IconRadioStation,
  InFeatureNotification,
  Layout,
  MediaCardStat,
  Pill,
  Placeholder,
  ProgressBar,
  RawSvgDeadWispel,
  RawSvgLogoVexoraWordmark,
  RawSvgLogoWispel,
  UserGeneratedTag,
  useTheme,
  VerifiedBadge,
} from '#app/components';
import { Row, type Specimens } from '../specimen';

/**
 * Kept as a component so that useTheme runs during its own render, below whatever theme surrounds
 * it. The two brand logos appear once at their default size and once with explicit width and
 * height, which makes scaling errors visible.
 */
function Logos() {
  const { colors } = useTheme();
  return (
    <>
      <RawSvgLogoWispel fill={colors.fillBrand} />
      <RawSvgLogoWispel fill={colors.fillBrand} width={72} height={84} />
      <RawSvgLogoVexoraWordmark fill={colors.textBase} />
      <RawSvgLogoVexoraWordmark fill={colors.textBase} width={130} height={32} />
      <RawSvgDeadWispel width={60} height={60} />
    </>
  );
}

/**
 * The const assertion keeps each entry as a literal type, which lets the mapped value be passed as
 * a pill type. Each entry also serves as React key and label, so entries have to stay unique.
 */
const PILLS = [
  'info',
  'brand',
  'notification',
  'live',
  'error',
  'overlay',
  'subtle',
  'warning',
  'success',
  'new',
  'default',
] as const;

export default {
  // The last pill turns the text transform off, so its mixed-case label shows as written.
  Pill: () => (
    <Row>
      {PILLS.map((type) => (
        <Pill key={type} type={type} label={type} />
      ))}
      <Pill transform="none" label="2X Multiplier" type="subtle" />
    </Row>
  ),
  // The tablist role belongs to the wrapping view here, and the selection is fixed: pressing a
  // chip changes nothing.
  Chip: () => (
    <View role="tablist" style={{ flexDirection: 'row', gap: 8 }}>
      <Chip label="All" selected />
      <Chip label="Just Chatting" />
      <Chip label="Off" disabled />
    </View>
  ),
  // The last tag sits in a box 170 wide with a maximum width of 100%, so its long caption cannot
  // take more than 170 and shows how the tag handles text that does not fit.
  ContentMetadataTag: () => (
    <>
      <Row>
        <ContentMetadataTag icon={{ component: IconBrowse }}>Just Chatting</ContentMetadataTag>
        <ContentMetadataTag icon={{ component: IconRadioStation }} overlay onPress={() => {}}>
          Co-Streaming
        </ContentMetadataTag>
        <ContentMetadataTag rounded overlay icon={{ component: IconNotificationInfo }}>
          Ad
        </ContentMetadataTag>
      </Row>
      <View style={{ width: 170 }}>
        <ContentMetadataTag maxWidth="100%" overlay icon={{ component: IconGift }} onPress={() => {}}>
          A caption that is far too long for its tag
        </ContentMetadataTag>
      </View>
    </>
  ),
  'Small labels': () => (
    <Row>
      <ChannelStatusIndicator />
      <ChannelStatusIndicator mask="backgroundElevation2" />
      <MediaCardStat>12:34</MediaCardStat>
      <MediaCardStat icon={IconPlay}>1.2K</MediaCardStat>
      <UserGeneratedTag label="English" />
      <UserGeneratedTag label="speedrun" disabled />
      {[10, 16, 24].map((size) => (
        <VerifiedBadge key={size} size={size} fillColor="borderBrand" title="Verified Partner" />
      ))}
    </Row>
  ),
  Logos: () => (
    <Layout flexDirection="row" alignItems="center" gap="s0200" background="backgroundBase" padding="s0200">
      <Logos />
    </Layout>
  ),
  // One placeholder is sized by line count and font size, the other two by explicit width; the
  // pair in the row has its animation switched off.
  Placeholder: () => (
    <View style={{ gap: 12 }}>
      <Placeholder lineCount={3} fontSize="base" />
      <Row>
        <Placeholder width={42} height={42} borderRadius="rounded" animated={false} />
        <Placeholder width={160} fontSize="heading" animated={false} />
      </Row>
    </View>
  ),
  // The values 40, 100, 70 and 90 are fixed, so any movement in the last bar comes from its
  // animation props rather than from state here.
  ProgressBar: () => (
    <Layout gap="s0200" background="backgroundBase" padding="s0200" borderRadius="large">
      <ProgressBar value={40} accessibilityLabel="Level 3" borderRadius="rounded" />
      <ProgressBar value={100} size="sm" status="success" accessibilityLabel="Level 2" />
      <ProgressBar value={70} size="xs" borderRadius="none" />
      <ProgressBar
        value={90}
        animationDirection="down"
        animationDuration={20}
        accessibilityLabel="Time left"
        testID="countdown"
      />
    </Layout>
  ),
  // The four notices run from a full one, with title, description, two buttons and a close button,
  // down to a bare title.
  InFeatureNotification: () => (
    <>
      <InFeatureNotification
        type="info"
        message={{ title: 'Mature content', description: 'Some channels here are hidden by your settings.' }}
        actions={{
          primaryButton: { children: 'Manage', onPress() {} },
          secondaryButton: { children: 'Later', onPress() {} },
        }}
        closeButton={{ accessibilityLabel: 'Dismiss', onPress() {} }}
      />
      <InFeatureNotification
        type="error"
        background="base"
        elevation={1}
        iconTitle={false}
        message={{
          description: 'This channel is not available.',
          descriptionColor: 'textBase',
          link: { children: 'Learn more', onPress() {} },
        }}
      />
      <InFeatureNotification
        type="warning"
        message={{ title: 'Slow down.', link: { children: 'Why?', onPress() {} } }}
      />
      <InFeatureNotification type="success" message={{ title: 'Saved' }} />
    </>
  ),
} satisfies Specimens;
