const MAX_ENTRIES = 64;

/** Data URIs by URL, least recently used first. */
const cache = new Map<string, string>();
const inFlight = new Map<string, Promise<string | null>>();

function remember(url: string, dataUri: string): void {
  cache.delete(url);
  cache.set(url, dataUri);
  for (const oldest of cache.keys()) {
    if (cache.size <= MAX_ENTRIES) break;
    cache.delete(oldest);
  }
}

const readAsDataUrl = (blob: Blob) =>
  new Promise<unknown>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });

async function download(url: string): Promise<string | null> {
  const response = await fetch(url);
  if (!response.ok) return null;
  const dataUri = await readAsDataUrl(await response.blob());
  if (typeof dataUri !== 'string' || !dataUri.startsWith('data:')) return null;
  remember(url, dataUri);
  return dataUri;
}

/** Fetches an image as a data URI, once however many callers ask. A failure gives null and isn't cached. */
export function urlToDataUri(url: string): Promise<string | null> {
  const cached = cache.get(url);
  if (cached) {
    remember(url, cached);
    return Promise.resolve(cached);
  }
  let request = inFlight.get(url);
  if (!request) {
    request = download(url)
      .catch(() => null)
      .finally(() => inFlight.delete(url));
    inFlight.set(url, request);
  }
  return request;
}
