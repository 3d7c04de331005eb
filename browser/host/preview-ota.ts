import { playHostModule } from './registry';

async function fetchPreviewJson(url: string): Promise<unknown> {
  const response = await fetch(url);
  if (response.ok) return response.json();
  const code = response.status === 401 ? 'PREVIEW_OTA_AUTHENTICATION_FAILED' : 'PREVIEW_OTA_FAILED';
  throw Object.assign(new Error(`The preview service answered ${response.status}`), { code });
}

export function playPreviewOta(): void {
  playHostModule('VexoraRNPreviewOtaModule', { fetchPreviewJson });
}
