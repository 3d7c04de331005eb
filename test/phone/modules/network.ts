import { WebSocket } from 'ws';
import settings from '../../../settings.json';
import { constants, type Device, type NativeModules } from '../runtime/device';

const OUR_DOMAIN = '.vexora.example';
/** The one third party that the app calls. The stand-in answers for it too. */
const GIF_HOST = new URL(settings.endpoints.gifProvider).host;
/** When React Native gives up connecting a socket on Android. */
const CONNECT_LIMIT_MS = 10_000;

interface BlobRef {
  blobId: string;
}

interface RequestBody {
  string?: string;
  base64?: string;
  blob?: BlobRef;
}

interface HttpRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  data: RequestBody;
  responseType: string;
}

export interface NetworkOptions {
  /** The stand-in service, which answers for all our hosts. */
  origin: string;
  /** Whether relative URLs work, for code written for a page of the stand-in. On a phone such a URL is a fault. */
  allowsRelativeUrls: boolean;
}

/** HTTP and sockets. Our hosts lead to the stand-in; any other is a fault, and is never contacted. */
export function createNetwork(
  { platform, emit, faults }: Device,
  { origin, allowsRelativeUrls }: NetworkOptions,
) {
  const blobs = new Map<string, Buffer<ArrayBuffer>>();
  const requests = new Map<number, AbortController>();
  const sockets = new Map<number, WebSocket>();
  /** The sockets that the app has closed. */
  const closed = new Set<number>();
  let lastRequestId = 0;
  let hasSignal = true;
  /** Resume the requests that wait for the signal. */
  const resumes: (() => void)[] = [];

  /** The stand-in's address for a URL of ours; else none, and a fault. */
  function route(address: string): string | undefined {
    const base = allowsRelativeUrls ? origin : undefined;
    const url = URL.canParse(address, base) ? new URL(address, base) : undefined;
    if (url && (url.hostname.endsWith(OUR_DOMAIN) || [GIF_HOST, new URL(origin).host].includes(url.host))) {
      return origin + url.pathname + url.search;
    }
    faults.add('request to a foreign host', address);
    return undefined;
  }

  const bytesOf = ({ blobId }: BlobRef) => blobs.get(blobId) ?? Buffer.alloc(0);
  const bodyOf = ({ string, base64, blob }: RequestBody) =>
    string ?? (base64 ? Buffer.from(base64, 'base64') : blob && bytesOf(blob));

  function encode(id: number, bytes: Buffer<ArrayBuffer>, responseType: string): unknown {
    if (responseType !== 'blob') return bytes.toString(responseType === 'base64' ? 'base64' : 'utf8');
    const blobId = `response-${id}`;
    blobs.set(blobId, bytes);
    return { blobId, offset: 0, size: bytes.length };
  }

  /** A response's bytes, with the stand-in's web pages at our site's address: the app trusts only those. */
  async function bytesAsSentToPhone(response: Response): Promise<Buffer<ArrayBuffer>> {
    if (!response.headers.get('Content-Type')?.includes('json'))
      return Buffer.from(await response.arrayBuffer());
    return Buffer.from((await response.text()).replaceAll(`${origin}/wv/`, `${settings.endpoints.site}/wv/`));
  }

  async function send(id: number, { method, url, headers, data, responseType }: HttpRequest): Promise<void> {
    const target = route(url);
    if (!target) return;
    const controller = new AbortController();
    requests.set(id, controller);
    try {
      if (!hasSignal) await new Promise<void>((resolve) => resumes.push(resolve));
      const response = await fetch(target, {
        method,
        // The service shares this thread. After a long render it may close an idle socket just as we reuse it.
        headers: { ...headers, Connection: 'close' },
        body: bodyOf(data),
        signal: controller.signal,
      });
      const bytes = await bytesAsSentToPhone(response);
      emit('didReceiveNetworkResponse', [id, response.status, Object.fromEntries(response.headers), url]);
      emit('didReceiveNetworkData', [id, encode(id, bytes, responseType)]);
      emit('didCompleteNetworkResponse', [id, null, false]);
    } catch (error) {
      if (!controller.signal.aborted) emit('didCompleteNetworkResponse', [id, String(error), false]);
    } finally {
      requests.delete(id);
    }
  }

  const sendRequest = {
    android: (
      method: string,
      url: string,
      id: number,
      headers: string[][],
      data: RequestBody,
      responseType: string,
    ) => void send(id, { method, url, headers: Object.fromEntries(headers), data, responseType }),
    ios(request: HttpRequest, onId: (id: number) => void) {
      onId(++lastRequestId);
      void send(lastRequestId, request);
    },
  };

  function connect(url: string, protocols: string[] | null, _options: unknown, id: number): void {
    const target = route(url);
    if (!target) return;
    if (!hasSignal) {
      setTimeout(() => emit('websocketFailed', { id, message: 'timeout' }), CONNECT_LIMIT_MS);
      return;
    }
    const socket = new WebSocket(target, [...(protocols ?? [])]);
    sockets.set(id, socket);
    socket
      .on('open', () => emit('websocketOpen', { id, protocol: socket.protocol }))
      .on('message', (data) => emit('websocketMessage', { id, type: 'text', data: String(data) }))
      .on('close', (code, reason) => emit('websocketClosed', { id, code, reason: String(reason) }))
      .on('error', ({ message }) => emit('websocketFailed', { id, message }));
  }

  function close(_code: number, _reason: string, id: number): void {
    closed.add(id);
    const socket = sockets.get(id);
    // On Android, React Native knows a socket only once it is open.
    if (platform === 'ios' || socket?.readyState === WebSocket.OPEN) socket?.close();
  }

  /** The size of one of the stand-in's images, which it draws as SVG. */
  async function sizeOfImage(address: string): Promise<[width: number, height: number]> {
    const response = await fetch(route(address) ?? '');
    const size = /<svg[^>]* width="(\d+)" height="(\d+)"/.exec(await response.text());
    if (!size) throw new Error(`No image at ${address}`);
    return [Number(size[1]), Number(size[2])];
  }

  const modules: NativeModules = {
    Networking: {
      sendRequest: sendRequest[platform],
      abortRequest: (id: number) => requests.get(id)?.abort(),
    },
    WebSocketModule: {
      connect,
      send: (data: string, id: number) => sockets.get(id)?.send(data),
      close,
    },
    // `fetch` asks for every response as a blob.
    BlobModule: {
      ...constants({ BLOB_URI_SCHEME: 'blob', BLOB_URI_HOST: null }),
      createFromParts(parts: { data: string | BlobRef }[], blobId: string) {
        const chunks = parts.map(({ data }) =>
          typeof data === 'string' ? Buffer.from(data) : bytesOf(data),
        );
        blobs.set(blobId, Buffer.concat(chunks));
      },
    },
    FileReaderModule: {
      readAsText: async (blob: BlobRef) => bytesOf(blob).toString(),
      readAsDataURL: async (blob: BlobRef) => `data:;base64,${bytesOf(blob).toString('base64')}`,
    },
  };

  return {
    modules,
    route,
    sizeOfImage,
    isBusy: () => requests.size > 0,
    /** Requests wait while there is no signal. Sockets that were open die, and the app hears nothing of it. */
    setSignal(isOn: boolean): void {
      hasSignal = isOn;
      if (isOn) for (const resume of resumes.splice(0)) resume();
      else {
        for (const socket of sockets.values()) {
          socket.removeAllListeners().on('error', () => {});
          socket.terminate();
        }
        sockets.clear();
      }
    },
    close(): void {
      for (const request of requests.values()) request.abort();
      for (const [id, socket] of sockets) {
        if (closed.has(id) && socket.readyState === WebSocket.OPEN)
          faults.add('socket left open', 'The app has closed it while it was connecting');
        socket.terminate();
      }
    },
  };
}
