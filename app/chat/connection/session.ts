import {
  type ChatIdentity,
  guestNick,
  type ParsedIrcLine,
  prefixNick,
  READY,
  SIGN_IN_REFUSED,
  WELCOME,
} from '../wire';

/** How the viewer looks to others in this channel, as the unparsed values of the server's tags. */
export interface OwnChatIdentity {
  displayName: string;
  color: string;
  badges: string;
  emoteSets: string;
}

export type SessionStep = 'ready' | 'refused' | 'joined' | 'parted';

/** The sign-in state of one client, as reported by the server. */
export class VMXSession {
  /** True once channels may be joined on the current socket. */
  isReady = false;
  ownIdentity: OwnChatIdentity | null = null;
  private nick: string;

  constructor(identity: ChatIdentity | null, guestId: number) {
    this.nick = identity ? identity.username.toLowerCase() : guestNick(guestId);
  }

  /** Resets the sign-in state for a new socket. */
  begin(): void {
    this.isReady = false;
  }

  /** Handles a connection-level line. Returns the sign-in step that the line completes, if any. */
  take(line: ParsedIrcLine): SessionStep | null {
    switch (line.command) {
      case WELCOME:
        this.nick = line.params[0]?.toLowerCase() || this.nick;
        return null;
      case READY:
        if (this.isReady) return null;
        this.isReady = true;
        return 'ready';
      case 'NOTICE':
        return line.tags.get('msg-id') === SIGN_IN_REFUSED ? 'refused' : null;
      case 'JOIN':
        return this.isOwn(line) ? 'joined' : null;
      case 'PART':
        return this.isOwn(line) ? 'parted' : null;
      case 'USERSTATE':
      case 'GLOBALUSERSTATE':
        this.captureOwnIdentity(line);
        return null;
      default:
        return null;
    }
  }

  private isOwn(line: ParsedIrcLine): boolean {
    return prefixNick(line).toLowerCase() === this.nick;
  }

  private captureOwnIdentity({ tags }: ParsedIrcLine): void {
    const before = this.ownIdentity;
    this.ownIdentity = {
      displayName: tags.get('display-name') ?? before?.displayName ?? '',
      color: tags.get('color') ?? before?.color ?? '',
      badges: tags.get('badges') ?? before?.badges ?? '',
      emoteSets: tags.get('emote-sets') ?? before?.emoteSets ?? '',
    };
  }
}
