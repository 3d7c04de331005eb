import { StyleSheet, View } from 'react-native';
import type { EventsBarEvent } from '#app/community/events-bar';
import {
  Avatar,
  IconCrystalBall,
  IconDrops,
  IconGift,
  IconIntroduction,
  IconPinned,
  IconPoll,
  IconRaid,
  IconSharedChatFilled,
  IconTrophy,
  useFailedPicture,
} from '#app/components';
import { ICON_SIZE } from './metrics';

const ART_OVERHANG = 2;

const GLYPHS = {
  'pinned-chat': IconPinned,
  poll: IconPoll,
  prediction: IconCrystalBall,
  'mass-gift': IconGift,
  raid: IconRaid,
  'shared-chat': IconSharedChatFilled,
  'join-request': IconIntroduction,
  'creator-goal': IconTrophy,
};

export function EventPillIcon({ event }: { event: EventsBarEvent }) {
  const testID = `events-bar-icon-${event.id}`;
  if (event.type === 'drops') return <DropsCampaignArt src={event.payload.campaignIconURL} testID={testID} />;
  if (event.type === 'shoutout') {
    const { targetProfileImageURL: src, targetLogin, targetDisplayName } = event.payload;
    return (
      <Avatar src={src} userLogin={targetLogin} alt={targetDisplayName} size={ICON_SIZE} testID={testID} />
    );
  }
  const Glyph = GLYPHS[event.type];
  return <Glyph size={ICON_SIZE} fillColor="textOverlay" testID={testID} />;
}

function DropsCampaignArt({ src, testID }: { src: string | undefined; testID: string }) {
  const [failed, setFailed] = useFailedPicture();
  if (!src || src === failed) return <IconDrops size={ICON_SIZE} fillColor="textOverlay" testID={testID} />;
  return (
    <View style={styles.art}>
      <Avatar
        src={src}
        alt=""
        size={ICON_SIZE + 2 * ART_OVERHANG}
        onError={() => setFailed(src)}
        testID={testID}
      />
    </View>
  );
}

const styles = StyleSheet.create({ art: { margin: -ART_OVERHANG } });
