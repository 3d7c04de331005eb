import { isRecord } from '#app/platform';

export interface StoryCreator {
  id: string;
  login?: string;
  displayName?: string;
  profileImageURL?: string;
}

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** Reads the route's params, which can come from a URL. Drops entries without an id, and moves the index with them. */
export function parseStoriesParams(params: { creators?: unknown; initialIndex?: unknown } | undefined) {
  const entries = Array.isArray(params?.creators) ? params.creators : [];
  const askedIndex = Number(params?.initialIndex);
  const creators: StoryCreator[] = [];
  let initialIndex = 0;
  for (const [index, entry] of entries.entries()) {
    const fields = isRecord(entry) ? entry : {};
    const id = textOf(fields.id);
    if (!id) continue;
    if (index < askedIndex) initialIndex++;
    creators.push({
      id,
      login: textOf(fields.login),
      displayName: textOf(fields.displayName),
      profileImageURL: textOf(fields.profileImageURL),
    });
  }
  return { creators, initialIndex };
}
