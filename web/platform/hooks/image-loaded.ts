import { useEffect, useState } from 'react';

/** Whether the image at `url` has loaded. A failed load stays false. */
export function useImageLoaded(url: string | null | undefined, skip = false): boolean {
  const [isLoaded, setIsLoaded] = useState(false);
  useEffect(() => {
    if (!url || skip) return;
    setIsLoaded(false);
    const image = new Image();
    image.onload = () => setIsLoaded(true);
    image.src = url;
    return () => {
      image.onload = null;
    };
  }, [url, skip]);
  return isLoaded;
}
