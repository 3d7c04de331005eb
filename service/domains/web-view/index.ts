import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { send } from '../../http';
import type { Domain } from '../../part';

const PRELUDE_PATH = '/web-view/prelude.js';

/** The script that begins every page for the app. The browser's web view takes a page without it for a failed load. */
export const WEB_VIEW_PRELUDE = `<script src="${PRELUDE_PATH}"></script>`;

export const webView: Domain = {
  title: 'Web view',
  pages: {
    [PRELUDE_PATH]: ({ response }) =>
      send(response, 200, 'text/javascript', readFileSync(join(import.meta.dirname, 'prelude.js'))),
  },
};
