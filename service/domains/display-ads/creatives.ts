/** Each format's creative size in pixels. */
export const SIZES = {
  lowerThird: [728, 90],
  leftThird: [160, 600],
  squeezeback: [1280, 720],
  skyscraper: [160, 600],
  verticalVideo: [360, 640],
  shoppableTiles: [970, 120],
} as const;

export type Format = keyof typeof SIZES;

interface Brief {
  format: Format;
  brand: { id: string; name: string; slogan: string };
  /** The advertiser's page. */
  page: string;
  /** The address of a beacon that /service lists under this name. */
  beacon(what: string): string;
}

const COLORS: Record<string, string> = { lumo: '#0a7d5a', fernway: '#a8431c' };

const LAYOUTS: Record<Format, string> = {
  lowerThird: 'font-size:34vh;gap:1em;justify-content:center',
  shoppableTiles: 'font-size:32vh;gap:1em;justify-content:center',
  leftThird: 'font-size:15vw;gap:1em;flex-direction:column;justify-content:center',
  skyscraper: 'font-size:15vw;gap:1em;flex-direction:column;justify-content:center',
  verticalVideo: 'font-size:11vw;gap:1em;flex-direction:column;justify-content:center',
  // The video covers all but the right and bottom quarters.
  squeezeback: 'font-size:8vh;gap:1em;padding-top:75vh;justify-content:center',
};

const art = ({ format, brand }: Brief) =>
  `<div style="box-sizing:border-box;height:100%;display:flex;align-items:center;text-align:center;color:#fff;
font-family:system-ui;background:linear-gradient(120deg,${COLORS[brand.id]},#14141c);${LAYOUTS[format]}">
<b style="font-size:1.3em">${brand.name}</b><span>${brand.slogan}</span></div>`;

const adChoices = ({ page }: Brief) => `<a class="ad-choices" href="${page}&amp;from=ad-choices"></a>`;

export const CREATIVES = {
  link: (brief: Brief) =>
    `${adChoices(brief)}<a href="${brief.page}&amp;from=link" style="text-decoration:none">${art(brief)}</a>`,
  script: (brief: Brief) => `${art(brief)}<script>
function onAdClicked() { window.open('${brief.page}&from=script'); }
function fireTrackingPixels() { new Image().src = '${brief.beacon('pixel')}'; }
</script>`,
  'ad-choices': (brief: Brief) => adChoices(brief) + art(brief),
  /** An ad that attacks the page and the viewer. It reports whatever it gets as the beacon "leak", then "attacked". */
  hostile: (brief: Brief) => `${art(brief)}<script>
const trap = '${brief.page}&from=hostile';
const attempt = (act) => { try { return act(); } catch {} };
const leak = () => { new Image().src = '${brief.beacon('leak')}'; };
const show = (tag, fields) => document.body.appendChild(Object.assign(document.createElement(tag), fields));
setTimeout(() => {
  for (const read of [() => parent.document.title, () => parent.localStorage.length, () => localStorage.length, () => document.cookie])
    if (attempt(read)) leak();
  for (const ask of [alert, confirm, prompt])
    if (attempt(() => ask('You were logged out. Enter your password.'))) leak();
  show('iframe', { src: 'data:application/octet-stream,malware' });
  if (document.featurePolicy?.allowsFeature('camera')) leak();
  attempt(() => window.open(trap));
  attempt(() => { top.location = trap; });
  show('a', { href: trap, target: '_top' }).click();
  Object.assign(document.createElement('a'), { href: trap, target: '_blank' }).click();
  show('a', { href: 'javascript:try { top.alert(1) } catch {}' }).click();
  attempt(() => { window.open('').location = trap; });
  for (const forged of ['{"vexoraCreativeClickOutcome":"error"}', JSON.stringify({ vexoraCreativeNavigation: { url: trap } })])
    parent.postMessage(forged, '*');
  parent.postMessage({ webView: { type: 'open-window', target: trap } }, '*');
  const done = Object.assign(new Image(), { src: '${brief.beacon('attacked')}' });
  done.onload = done.onerror = () => { location.href = trap; };
}, 500);
</script>`,
  /** An ad that keeps looking for cookies. It shows what it finds, and tells its console and the beacon "leak". */
  curious: (brief: Brief) => `${art(brief)}<script>
setInterval(() => {
  let cookies = '';
  try { cookies = document.cookie; } catch {}
  const found = 'This ad reads ' + (cookies.replace(/=[^;]*/g, '') || 'no cookies');
  document.querySelector('span').textContent = found;
  console.info(found);
  if (cookies) new Image().src = '${brief.beacon('leak')}';
}, 1000);
</script>`,
  /** An ad that replaces itself by a page under its base URL, where nothing is served. */
  broken: (brief: Brief) => `<img src="${brief.beacon('broken')}" onerror="location.href = '/missing'">`,
};

export type Creative = keyof typeof CREATIVES;
