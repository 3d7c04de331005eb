import { asRecord, asText } from '#app/host';
import { endpoints, readOutsideAnswer, requestOutside, type SendRequest } from '#app/platform';
import type { GifRequestParams } from '../../room';

export const GIF_PAGE_SIZE = 25;

export interface GifItem {
  id: string;
  title: string;
  previewUrl: string;
  stillUrl: string;
  /** The rendition that is sent to chat. */
  originalUrl: string;
  width: number;
  height: number;
  /** The search that found the GIF; empty for a trending one. */
  searchTerm: string;
}

interface GifRequest extends GifRequestParams {
  query?: string;
  offset?: number;
}

/** Null for an item without an id, the needed renditions or a usable size. */
function normalizeGif(item: unknown, searchTerm: string): GifItem | null {
  const { id, title, images } = asRecord(item);
  const renditions = asRecord(images);
  const preview = asRecord(renditions.fixed_width);
  const previewUrl = asText(preview.url);
  const originalUrl = asText(asRecord(renditions.original).url);
  const gifId = asText(id);
  if (!gifId || !previewUrl || !originalUrl) return null;
  const width = Number.parseInt(String(preview.width), 10);
  const height = Number.parseInt(String(preview.height), 10);
  if (![width, height].every((size) => Number.isFinite(size) && size > 0)) return null;
  return {
    id: gifId,
    title: asText(title) ?? '',
    previewUrl,
    stillUrl: asText(asRecord(renditions.fixed_width_still).url) ?? previewUrl,
    originalUrl,
    width,
    height,
    searchTerm,
  };
}

/** One page of search results, or of trending GIFs for a blank query. */
export function fetchGifs(
  { apiKey, rating, query = '', offset = 0 }: GifRequest,
  fetchImpl?: SendRequest,
): Promise<GifItem[]> {
  const q = query.trim();
  const search = Object.entries({ api_key: apiKey, limit: GIF_PAGE_SIZE, offset, rating, ...(q && { q }) })
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');
  const url = `${endpoints().gifProvider}/v1/gifs/${q ? 'search' : 'trending'}?${search}`;
  async function read(response: Response): Promise<GifItem[]> {
    if (!response.ok) throw new Error(`GIF request failed (${response.status})`);
    const { data } = asRecord(JSON.parse(await readOutsideAnswer(response)));
    return Array.isArray(data) ? data.flatMap((item) => normalizeGif(item, q) ?? []) : [];
  }
  return requestOutside(url, {}, read, fetchImpl);
}
