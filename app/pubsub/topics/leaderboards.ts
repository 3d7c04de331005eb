/*
 * Reads ranked lists of users and of clips. One table of fields serves both user payloads: the
 * channel-wide one uses it as it is, and the per-viewer one adds the viewer's own entry. Each
 * parser stamps a constant type on its result.
 */
import { factTopic, pushTopic, viewerInChannelTopic } from './push-topic';
import {
  constant,
  id,
  inside,
  jsonText,
  listOf,
  type MessageOf,
  maybe,
  need,
  number,
  shape,
  text,
} from './wire';

/**
 * The wire's generic entry_key is taken as the user id. The same reader serves the top list and
 * the viewer's own entry, so both have the same fields.
 */
const entry = shape({ userId: id('entry_key'), rank: number('rank'), score: number('score') });

/**
 * Kept as a plain table and not a finished parser so that two shapes can spread it. The top list
 * is required, while the trigger is optional and needs both login and display name.
 */
const board = {
  type: constant('zibs-leaderboard-event'),
  top: need(inside('top', listOf(entry))),
  /** The event that changed the leaderboard. */
  trigger: maybe(
    inside(
      'event',
      shape({
        userId: id('entry_key'),
        login: need(jsonText('metadata.login')),
        displayName: need(jsonText('metadata.display_name')),
      }),
    ),
  ),
};

export const parseUserLeaderboardPayload = shape(board);

/** A leaderboard update with the viewer's own rank. */
export const parseUserLeaderboardEntryUpdate = shape({
  ...board,
  entryContext: maybe(inside('entry_context.entry', entry)),
});

/**
 * Clip and curator details lie flat beside rank and score on the wire and are regrouped here:
 * clip_slug becomes clip.slug and curator_id becomes curator.id.
 */
export const parseClipLeaderboardUpdate = shape({
  type: constant('clips-leaderboard-update'),
  entries: need(
    inside(
      'new_leaderboard',
      listOf(
        shape({
          rank: number('rank'),
          score: number('score'),
          clip: need(
            shape({
              slug: id('clip_slug'),
              title: text('clip_title'),
              thumbnailURL: text('clip_thumbnail_url'),
              url: text('clip_url'),
            }),
          ),
          curator: need(
            shape({
              id: text('curator_id'),
              login: text('curator_login'),
              displayName: text('curator_display_name'),
            }),
          ),
        }),
      ),
    ),
  ),
});

export type UserLeaderboardMessage = MessageOf<typeof parseUserLeaderboardEntryUpdate>;
export type ClipLeaderboardMessage = MessageOf<typeof parseClipLeaderboardUpdate>;

export const userLeaderboard = factTopic(pushTopic('user-leaderboard-v1.', parseUserLeaderboardPayload));
export const userLeaderboardEntry = factTopic(
  viewerInChannelTopic('user-leaderboard-entry-v1.', parseUserLeaderboardEntryUpdate),
);
export const clipLeaderboard = factTopic(pushTopic('clip-leaderboard-v1.', parseClipLeaderboardUpdate));
