import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BackIcon, Button, CoreText, defineMessages, IconButton } from '#app/components';
import { openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';
import { cheerImageURL, zelvaneChestImageURL } from '../art';
import { Picture } from '../pieces';
import { useZelvaneCardStyle } from './frames';

const messages = defineMessages({
  title: { id: 'ZelvaneRewardInfo.title', defaultMessage: 'How rewards work' },
  back: { id: 'ZelvaneRewardInfo.back', defaultMessage: 'Back' },
  joinTitle: { id: 'ZelvaneRewardInfo.joinTitle', defaultMessage: 'Get on board' },
  joinBody: {
    id: 'ZelvaneRewardInfo.joinBody',
    defaultMessage: 'Sub, gift a sub or use Zibs while the train runs to qualify.',
  },
  joinImage: { id: 'ZelvaneRewardInfo.joinImage', defaultMessage: 'Zibs' },
  chestTitle: { id: 'ZelvaneRewardInfo.chestTitle', defaultMessage: 'Open your chest' },
  chestBody: {
    id: 'ZelvaneRewardInfo.chestBody',
    defaultMessage: 'When the train ends, you get an emote from the levels it completed.',
  },
  chestImage: { id: 'ZelvaneRewardInfo.chestImage', defaultMessage: 'Zelvane Chest' },
  guide: { id: 'ZelvaneRewardInfo.guide', defaultMessage: 'Zelvane guide' },
  shared: { id: 'ZelvaneRewardInfo.shared', defaultMessage: 'About shared trains' },
});

const ARTICLES = [
  { path: '/s/article/zelvane-guide', title: messages.guide },
  { path: '/s/article/shared-zelvane', title: messages.shared },
];

const InfoCard = (props: { title: string; body: string; imageURL: string; imageAlt: string }) => (
  <View style={[useZelvaneCardStyle(), styles.card]}>
    <Picture uri={props.imageURL} size={50} alt={props.imageAlt} />
    <View style={styles.texts}>
      <CoreText>{props.title}</CoreText>
      <CoreText color="alt-2">{props.body}</CoreText>
    </View>
  </View>
);

export function ZelvaneRewardInfoPage({ onBack }: { onBack(): void }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.page} testID="highlight-zelvane-reward-info">
      <View style={styles.header}>
        <IconButton
          size="small"
          icon={<BackIcon size={20} />}
          accessibilityLabel={formatMessage(messages.back)}
          onPress={() => onBack()}
          testID="highlight-zelvane-reward-info-back"
        />
        <View style={styles.texts}>
          <CoreText bold accessibilityRole="header">
            {formatMessage(messages.title)}
          </CoreText>
        </View>
      </View>
      <View style={styles.cards}>
        <InfoCard
          title={formatMessage(messages.joinTitle)}
          body={formatMessage(messages.joinBody)}
          imageURL={cheerImageURL()}
          imageAlt={formatMessage(messages.joinImage)}
        />
        <InfoCard
          title={formatMessage(messages.chestTitle)}
          body={formatMessage(messages.chestBody)}
          imageURL={zelvaneChestImageURL(4)}
          imageAlt={formatMessage(messages.chestImage)}
        />
      </View>
      <View style={styles.links}>
        {ARTICLES.map(({ path, title }) => (
          <Button
            key={path}
            variant="text"
            size="small"
            onPress={() => openLegalLink(`${endpoints().help}${path}`, formatMessage(title))}
          >
            {formatMessage(title)}
          </Button>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { marginTop: 8, gap: 16 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  cards: { gap: 8 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  links: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
});
