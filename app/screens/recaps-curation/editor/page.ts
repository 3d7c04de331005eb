import { Platform } from 'react-native';
import { endpoints } from '#app/platform';
import {
  buildAuthCookieJS,
  buildBridgeMethodsJS,
  buildPortalBridgeJS,
  makeMessageParser,
  type PortalIdentity,
  toScriptLiteral,
} from '#app/portal/kit';

export interface ClipEditorPageState {
  slug: string;
  broadcasterID?: string;
  vodID?: string | null;
  sessionID?: string | null;
}

export type ClipEditorOutcome =
  { kind: 'render-start'; slug: string } | { kind: 'close-portal' } | { kind: 'load-failed' };

export const buildClipEditorUrl = ({ theme }: { theme?: string }): string =>
  `${endpoints().site}/wv/clips/creation${theme ? `#theme=${theme}` : ''}`;

function buildInitialStateJS({ slug, broadcasterID, vodID, sessionID }: ClipEditorPageState): string {
  const state = JSON.stringify({ slug, broadcasterID, entryPoint: 'RECAP_EDITING', vodID, sessionID });
  return `window.__vexoraPortals = window.__vexoraPortals || {};
window.__vexoraPortals.initialPageState = function () { return ${toScriptLiteral(state)}; };
window.__vexoraPortals.initialRootState = function () { return "{}"; };`;
}

/** Makes the page's plugin runtime report the phone's platform, however early or late it installs itself. */
const PLUGIN_PLATFORM_JS = `(function () {
  var platform = /android/i.test(navigator.userAgent) ? 'android' : 'ios';
  function patch(runtime) {
    if (runtime && typeof runtime.getPlatform === 'function' && !runtime.__platformPatched) {
      runtime.__platformPatched = true;
      runtime.getPlatform = function () { return platform; };
    }
    return runtime;
  }
  var current = patch(window.VexoraPlugins);
  Object.defineProperty(window, 'VexoraPlugins', {
    configurable: true,
    get: function () { return current; },
    set: function (runtime) { current = patch(runtime); },
  });
})();`;

const HOST_OBJECT_JS = `${buildBridgeMethodsJS({
  ClipEditorWebviewHost: {
    renderStart: ['render-start', 'slug'],
    closeContainer: ['close-portal'],
    pauseVideo: ['pause-video'],
    unpauseVideo: ['unpause-video'],
  },
})}
window.ClipEditorWebviewHost.platform = ${toScriptLiteral(Platform.OS)};`;

export const buildClipEditorInjectedJS = (
  identity: PortalIdentity | null,
  state: ClipEditorPageState,
): string =>
  buildPortalBridgeJS(
    [buildAuthCookieJS(identity), buildInitialStateJS(state), PLUGIN_PLATFORM_JS].join('\n'),
    HOST_OBJECT_JS,
  );

export const parseClipEditorMessage = makeMessageParser<ClipEditorOutcome>({
  'render-start': ({ slug }) =>
    typeof slug === 'string' && slug ? { kind: 'outcome', outcome: { kind: 'render-start', slug } } : null,
  'close-portal': () => ({ kind: 'outcome', outcome: { kind: 'close-portal' } }),
});
