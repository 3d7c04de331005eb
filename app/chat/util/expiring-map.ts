export interface ExpiringMapOptions {
  now?(): number;
  ttlMs: number;
  maxEntries?: number;
}

/** Remembers when each key was added, for a while. What is older than `ttlMs` is gone. */
export class ExpiringMap {
  private readonly addedAt = new Map<string, number>();
  private readonly now: () => number;
  private readonly ttlMs: number;
  private readonly maxEntries: number;

  constructor({ now = Date.now, ttlMs, maxEntries = Number.POSITIVE_INFINITY }: ExpiringMapOptions) {
    this.now = now;
    this.ttlMs = ttlMs;
    this.maxEntries = maxEntries;
  }

  /** The number of keys, including expired ones that haven't been pruned yet. */
  get size(): number {
    return this.addedAt.size;
  }

  /** Adds a key. Adding it again makes it the newest. */
  add(key: string): void {
    if (!key) return;
    this.pruneExpired();
    this.addedAt.delete(key);
    this.addedAt.set(key, this.now());
    while (this.addedAt.size > this.maxEntries) {
      this.addedAt.delete(this.addedAt.keys().next().value as string);
    }
  }

  has(key: string): boolean {
    const addedAt = this.addedAt.get(key);
    if (addedAt === undefined) return false;
    if (!this.isExpired(addedAt)) return true;
    this.addedAt.delete(key);
    return false;
  }

  /** Removes the key and returns its age, or null when it is missing or expired. */
  take(key: string): number | null {
    const addedAt = this.addedAt.get(key);
    this.addedAt.delete(key);
    if (addedAt === undefined) return null;
    const age = this.now() - addedAt;
    return age >= 0 && age <= this.ttlMs ? age : null;
  }

  remove(key: string): void {
    this.addedAt.delete(key);
  }

  isExpired(addedAt: number): boolean {
    return this.now() - addedAt > this.ttlMs;
  }

  pruneExpired(): void {
    // The map is in order of age, oldest first.
    for (const [key, addedAt] of this.addedAt) {
      if (!this.isExpired(addedAt)) return;
      this.addedAt.delete(key);
    }
  }
}
