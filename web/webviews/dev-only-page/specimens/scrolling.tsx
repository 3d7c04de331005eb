/*
 * Loads a channel's clips page by page as the list is scrolled, to try the scroll trigger and the
 * impression hook together. The trigger gets loadMore, which appends to the list and keeps the
 * cursor for the next call, while rows report when they are first seen. The caption shows both
 * counts, so loading and seeing can be compared.
 */
import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { graphql } from '#app/graphql';
import { Card, CardBody, CardImage, CardImageSize } from '#web/core-ui/cards';
import { ClickableArea, LayoutBox } from '#web/core-ui/layout';
import { ScrollableArea, ScrollableTrigger, ScrollableTriggerOrientation } from '#web/core-ui/scrolling';
import { useImpression } from '#web/platform';
import { Caption, type Specimens } from '../specimen';

/**
 * Asks for one clip per page, so a channel with several clips takes several loads to reach the
 * end.
 */
const CLIPS_QUERY = graphql(`
  query SpecimenClips($after: Cursor) {
    user(login: "orla") {
      id
      clips(first: 1, after: $after) {
        edges {
          cursor
          node {
            id
            title
            thumbnailURL
          }
        }
        pageInfo {
          hasNextPage
        }
      }
    }
  }
`);

interface Clip {
  id: string;
  title?: string | null;
  thumbnailURL?: string | null;
}

/**
 * The wrapper div is there to hold the ref that the impression hook watches; onSeen is its
 * first-impression callback, with the percentage set to 50.
 */
function ClipRow({ clip, onSeen }: { clip: Clip; onSeen(): void }) {
  const { elementRef } = useImpression({ percentage: 50, onFirstImpression: onSeen });
  return (
    <div ref={elementRef}>
      <ClickableArea>
        <Card padding={1.5}>
          <CardImage
            src={clip.thumbnailURL ?? undefined}
            alt=""
            size={CardImageSize.Size24}
            borderRadius="large"
          />
          <CardBody padding={{ top: 0.5 }}>{clip.title}</CardBody>
        </Card>
      </ClickableArea>
    </div>
  );
}

function ClipList() {
  const client = useApolloClient();
  const [list, setList] = useState<{ clips: Clip[]; after?: string | null; hasMore: boolean }>({
    clips: [],
    hasMore: true,
  });
  // Raised with the updater form, so the count stays right when several rows report before the
  // next render.
  const [impressions, setImpressions] = useState(0);

  // The first call has no cursor; later ones send the last edge's. Calls mustn't overlap, as each
  // builds on the list of the render it came from. An answer without clips adds nothing and sets
  // hasMore to false, which disables the trigger, and flatMap drops null nodes. A rejected query
  // leaves the list as it was.
  async function loadMore() {
    const { data } = await client.query({ query: CLIPS_QUERY, variables: { after: list.after } });
    const page = data?.user?.clips;
    const edges = page?.edges ?? [];
    setList({
      clips: [...list.clips, ...edges.flatMap((edge) => edge?.node ?? [])],
      after: edges.at(-1)?.cursor,
      hasMore: Boolean(page?.pageInfo?.hasNextPage),
    });
  }

  return (
    <>
      <LayoutBox
        display="flex"
        flexDirection="column"
        height={200}
        border
        borderRadius="large"
        overflow="hidden"
      >
        <ScrollableArea suppressScrollX scrollbarWidth="thin">
          {list.clips.map((clip) => (
            <ClipRow key={clip.id} clip={clip} onSeen={() => setImpressions((count) => count + 1)} />
          ))}
          <ScrollableTrigger
            enabled={list.hasMore}
            loadMore={loadMore}
            contentLength={list.clips.length}
            orientation={ScrollableTriggerOrientation.Down}
          />
        </ScrollableArea>
      </LayoutBox>
      <Caption>
        {list.clips.length} loaded, {impressions} seen{list.hasMore ? '' : ', no more'}
      </Caption>
    </>
  );
}

export default { ScrollableArea: ClipList } satisfies Specimens;
