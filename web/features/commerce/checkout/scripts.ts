import { useEffect, useState } from 'react';

interface ScriptOptions extends Partial<Pick<HTMLScriptElement, 'id' | 'crossOrigin'>> {
  src: string;
  onLoad(): void;
  onError(): void;
}

/** Appends an asynchronous script to the body. Returns what removes the script and its listeners. */
export function appendScript({ onLoad, onError, ...attributes }: ScriptOptions): () => void {
  const script = Object.assign(document.createElement('script'), { async: true, ...attributes });
  script.addEventListener('load', onLoad);
  script.addEventListener('error', onError);
  document.body.append(script);
  return () => {
    script.removeEventListener('load', onLoad);
    script.removeEventListener('error', onError);
    script.remove();
  };
}

/** Loads a script of another origin, without credentials. An empty `src` loads nothing. */
export function useScript(src: string): 'idle' | 'loading' | 'loaded' | 'error' {
  const [result, setResult] = useState<{ src: string; status: 'loaded' | 'error' }>();
  useEffect(() => {
    if (!src) return;
    return appendScript({
      src,
      crossOrigin: 'anonymous',
      onLoad: () => setResult({ src, status: 'loaded' }),
      onError: () => setResult({ src, status: 'error' }),
    });
  }, [src]);
  if (!src) return 'idle';
  return result?.src === src ? result.status : 'loading';
}
