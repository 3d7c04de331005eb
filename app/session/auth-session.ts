export interface SessionPersistence {
  /** Returns the initial token. Called once, when the session is created. */
  load(): string | null;
  save(token: string | null): void;
}

/** What the service answers a login with, as far as the session reads it. */
export interface TokenResponse {
  access_token?: string;
}

/** The signed-in session: an OAuth token or none. What the key store holds comes with `restore`, which the root waits for. */
export class AuthSession {
  readonly #persistence: SessionPersistence | undefined;
  readonly #listeners = new Set<() => void>();
  #token: string | null;
  /** Tokens in use for a while in place of the viewer's own; the last one counts. */
  #elevations: { token: string }[] = [];
  /** Whether the viewer has signed in or out: that counts for more than what was stored. */
  #hasChosen = false;

  constructor(persistence?: SessionPersistence) {
    this.#persistence = persistence;
    this.#token = persistence?.load() ?? null;
  }

  getToken = (): string | null => this.#elevations.at(-1)?.token ?? this.#token;

  isLoggedIn = (): boolean => this.getToken() !== null;

  /** Logs out of a token that the service refused, but only in memory: the host shares the stored one. */
  dropRefusedToken = (token: string): void => {
    if (token !== this.#token) return;
    this.#token = null;
    this.emit();
  };

  /**
   * Takes the stored login, unless the viewer has signed in or out in the meantime. It isn't stored again: an iPhone deletes the
   * entry before it writes the new one, and that can fail while the phone is full.
   */
  restore(stored: string | null): void {
    if (stored && !this.#token && !this.#hasChosen) this.#use(stored);
  }

  setToken(token: string | TokenResponse | null): void {
    const own = (typeof token === 'object' ? token?.access_token : token) ?? null;
    this.#persistence?.save(own);
    this.#use(own);
  }

  #use(token: string | null): void {
    this.#token = token;
    this.#elevations = [];
    this.#hasChosen = true;
    this.emit();
  }

  /**
   * Uses `token` until the returned function is called. It is never stored, so a killed app keeps the viewer's own. A
   * login or logout ends the elevation too.
   */
  elevate = (token: string): (() => void) => {
    const elevation = { token };
    this.#elevations.push(elevation);
    this.emit();
    return () => {
      this.#elevations = this.#elevations.filter((other) => other !== elevation);
      this.emit();
    };
  };

  logout(): void {
    this.setToken(null);
  }

  subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  emit(): void {
    for (const listener of [...this.#listeners]) {
      // Skip a listener that an earlier one removed.
      if (this.#listeners.has(listener)) listener();
    }
  }
}
