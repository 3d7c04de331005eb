import { useState } from 'react';
import { CoreImage, IconGift } from '#app/components';
import { endpoints } from '#app/platform';

const DROP_BOX_PATH = '/dravenne-static-assets/drops/drop-box.gif';

/** The animated gift box. An icon stands in if the image fails to load, so the box can still be tapped. */
export function DropBox({ size, alt, testID }: { size: number; alt: string; testID?: string }) {
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed) return <IconGift size={size} fillColor="fillBrand" />;
  return (
    <CoreImage
      src={`${endpoints().staticAssets}${DROP_BOX_PATH}`}
      alt={alt}
      resizeMode="contain"
      style={{ width: size, height: size }}
      onError={() => setFailed(true)}
      testID={testID}
    />
  );
}
