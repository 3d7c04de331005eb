/*
 * Turns a short notice into the full message that is published on a viewer's own callout topic.
 * The samples are ready-made notices that callers send as they are or with changed fields. Sending
 * fills in what the notice leaves out, makes its paths absolute and returns the id it chose.
 */
import { randomUUID } from 'node:crypto';
import { userPrivateCallouts } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';

export interface Notice {
  body: unknown;
  type?: string;
  /** A path of this service, or a whole address. So is an action's `url`. */
  thumbnail?: string;
  style?: string;
  action?: { body: string; url?: string; modal_id?: string; post_action_content?: string };
}

/**
 * One constant serves as the page's route and as the sample's link, so the two can't drift apart.
 */
export const NEWS_PATH = '/callouts/news';

/**
 * The satisfies check keeps the exact keys, so SAMPLES.page stays a known property while each
 * entry is still checked as a notice.
 */
export const SAMPLES = {
  page: {
    body: 'Lantern Week starts on Friday. See who takes part!',
    thumbnail: '/emoticons/v2/37/default/dark/2.0',
    action: { body: 'Read more', url: NEWS_PATH },
  },
  chat: {
    body: 'Say hello to everybody in the chat!',
    thumbnail: '/emoticons/v2/26/default/dark/2.0',
    action: { body: 'Say hi', modal_id: 'CHAT_INPUT', post_action_content: 'Wavvo Hello, everybody!' },
  },
  streak: {
    body: 'You have watched 5 streams in a row!',
    type: 'viewer_milestone_watch_streak_user_confirmation_creator_and_chat',
    action: {
      body: 'Share',
      modal_id: 'VIEWER_MILESTONES_CONSENT',
      post_action_content: JSON.stringify({ milestone_id: 'example-milestone', threshold: 5 }),
    },
  },
} satisfies Record<string, Notice>;

/** Pushes a private callout to a viewer, under a fresh id, which it returns. */
export function sendNotice(service: ServiceContext, viewer: WorldUser, notice: Notice): string {
  const { body, type = 'announcement', thumbnail, action } = notice;
  // A path such as /callouts/news gets the service's origin in front, a whole address passes
  // unchanged, and a missing one stays undefined.
  const addressOf = (url?: string) => (url?.startsWith('/') ? service.origin() + url : url);
  const id = randomUUID();
  // The resolved url comes after the spread action, or the raw path would overwrite it. Without a
  // given style, the presence of an action decides between the one-button and the default look.
  service.publish(userPrivateCallouts(viewer.id), {
    type: 'send-private-callout',
    data: {
      private_callout: {
        id,
        body,
        type,
        thumbnail_url: addressOf(thumbnail),
        render_style: notice.style ?? (action ? 'PRIVATE_CALLOUT_ONE_BUTTON' : 'PRIVATE_CALLOUT_DEFAULT'),
        actions: action ? [{ id: `${id}-action`, ...action, url: addressOf(action.url) }] : [],
      },
    },
  });
  return id;
}
