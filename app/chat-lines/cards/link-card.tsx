import { useQuery } from '@apollo/client/react';
import type { ChatCardLink } from '../model/service-links';
import { ClipChatCard } from './clip-card';
import { CLIPS_CHAT_CARD_QUERY, VIDEO_CHAT_CARD_QUERY } from './queries';
import { VideoChatCard } from './video-card';

export interface ChatLinkCardProps {
  /** The result of `findChatCardLink`. */
  link: ChatCardLink;
  /** Called on a tap. Open the link by its slug or id, never by the URL that a chatter typed. */
  onOpen?: (link: ChatCardLink) => void;
}

function ClipLinkCard({ slug, onOpen }: { slug: string; onOpen?: () => void }) {
  const { data, loading } = useQuery(CLIPS_CHAT_CARD_QUERY, { variables: { slug } });
  // No card for deleted content; the link in the text remains.
  if (!loading && !data?.clip) return null;
  return <ClipChatCard clip={data?.clip} loading={loading} onPress={onOpen} />;
}

function VideoLinkCard({ videoID, onOpen }: { videoID: string; onOpen?: () => void }) {
  const { data, loading } = useQuery(VIDEO_CHAT_CARD_QUERY, { variables: { videoID } });
  if (!loading && !data?.video) return null;
  return <VideoChatCard video={data?.video} loading={loading} onPress={onOpen} />;
}

/** Loads and shows the clip or the broadcast that a message links to. */
export function ChatLinkCard({ link, onOpen }: ChatLinkCardProps) {
  const open = onOpen && (() => onOpen(link));
  return link.kind === 'clip' ? (
    <ClipLinkCard slug={link.slug} onOpen={open} />
  ) : (
    <VideoLinkCard videoID={link.videoID} onOpen={open} />
  );
}
