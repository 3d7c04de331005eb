import { sendPage } from '../../http';
import type { Domain } from '../../part';

/** The web pages that the content labels sheet leads to. */
export const contentLabels: Domain = {
  title: 'Content labels',
  pages: {
    '/settings/content-preferences': ({ response }) =>
      sendPage(
        response,
        'Content preferences',
        '<p>The web site lets viewers hide labelled content here.</p>',
      ),
    '/help/s/article/how-to-customize-content': ({ response }) =>
      sendPage(response, 'About content labels', '<p>Channels label what not every viewer wants to see.</p>'),
  },
  thingsToTry: [{ title: 'Content labels in the feed', hint: 'Scroll to Dorothea and tap the first tag.' }],
};
