import { CoreImage, IconGift, useFailedPicture } from '#app/components';
import { endpoints } from '#app/platform';

const DROP_BOX_PATH = '/dravenne-static-assets/drops/drop-box.gif';

/** The animated gift box. An icon stands in if the image fails to load, so the box can still be tapped. */
export function DropBox({ size, alt, testID }: { size: number; alt: string; testID?: string }) {
  const src = `${endpoints().staticAssets}${DROP_BOX_PATH}`;
  const [failed, setFailed] = useFailedPicture();
  if (failed) return <IconGift size={size} fillColor="fillBrand" />;
  return (
    <CoreImage
      src={src}
      alt={alt}
      resizeMode="contain"
      style={{ width: size, height: size }}
      onError={() => setFailed(src)}
      testID={testID}
    />
  );
}
