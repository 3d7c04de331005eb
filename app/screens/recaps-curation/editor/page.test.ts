import { expect, it } from 'vitest';
import { buildClipEditorInjectedJS, parseClipEditorMessage } from './page';

it('buildClipEditorInjectedJS gives the page its state, and posts what parseClipEditorMessage accepts', () => {
  const slug = '"</script>\u2028\\';
  const posted: string[] = [];
  const page = { ReactNativeWebView: { postMessage: (text: string) => posted.push(text) } };
  const run = new Function(
    'window',
    'navigator',
    `${buildClipEditorInjectedJS(null, { slug, broadcasterID: '1', vodID: null })}
    window.VexoraPlugins = { getPlatform: () => 'web' };
    const host = window.ClipEditorWebviewHost;
    host.renderStart('a'); host.renderStart(''); host.renderStart(7); host.pauseVideo(); host.closeContainer();
    return [window.__vexoraPortals.initialPageState(), window.VexoraPlugins.getPlatform()];`,
  );

  expect(run(page, { userAgent: 'Some ANDROID phone' })).toEqual([
    JSON.stringify({ slug, broadcasterID: '1', entryPoint: 'RECAP_EDITING', vodID: null }),
    'android',
  ]);
  expect(posted.flatMap((text) => parseClipEditorMessage(text) ?? [])).toEqual([
    { kind: 'outcome', outcome: { kind: 'render-start', slug: 'a' } },
    { kind: 'outcome', outcome: { kind: 'close-portal' } },
  ]);
});
