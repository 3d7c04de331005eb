import type { ChatWebSocket } from '../connection';

/** A scripted chat server for tests: records the client's sockets and what it sends. */
export function createScriptedServer() {
  const sockets: ReturnType<typeof createSocket>[] = [];

  function createSocket(url: string) {
    const sent: string[] = [];
    const socket = {
      url,
      sent,
      readyState: 0,
      onopen: null,
      onmessage: null,
      onclose: null,
      onerror: null,
      send: (text: string) => void sent.push(...text.split('\r\n').filter((line) => line !== '')),
      close: () => socket.end(''),
      end(reason: string) {
        if (socket.readyState === 3) return;
        socket.readyState = 3;
        socket.onclose?.({ reason });
      },
    } as Omit<ChatWebSocket, 'readyState'> & {
      url: string;
      sent: string[];
      readyState: number;
      end(reason: string): void;
    };
    return socket;
  }

  const newest = () => {
    const socket = sockets.at(-1);
    if (!socket) throw new Error('The client has opened no socket');
    return socket;
  };

  return {
    sockets,
    factory: (url: string): ChatWebSocket => {
      sockets.push(createSocket(url));
      return newest();
    },
    /** The lines sent on the newest socket. */
    sent: () => newest().sent,
    say: (...lines: string[]) => newest().onmessage?.({ data: lines.map((line) => `${line}\r\n`).join('') }),
    open() {
      newest().readyState = 1;
      newest().onopen?.({} as never);
    },
    /** Opens the socket, signs the client in and lets it into the channel it asks for. */
    welcome(nick = 'me') {
      this.open();
      this.say(`:chat.local 001 ${nick} :Welcome, GLHF!`, `:chat.local 372 ${nick} :-`);
      const room = newest().sent.at(-1)?.replace('JOIN ', '');
      this.say(`:${nick}!${nick}@${nick}.chat.local JOIN ${room}`);
    },
    drop: () => newest().end('gone'),
  };
}
