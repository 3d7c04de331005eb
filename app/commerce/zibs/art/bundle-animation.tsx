import { useMemo } from 'react';
import {
  LottieView,
  type LottieViewProps,
  resolveSplitImageAssetUrls,
  useLocalizedLottie,
} from '#app/components/lottie';
import { buildBundleDocument, bundleSizeFor } from './bundle-document';

interface ZibsBundleAnimationProps extends Pick<LottieViewProps, 'loop' | 'resizeMode' | 'style'> {
  zibsAmount: number;
}

/** The art of a bundle. Renders nothing until its pictures have been fetched. */
export function ZibsBundleAnimation({ zibsAmount, ...view }: ZibsBundleAnimationProps) {
  const size = bundleSizeFor(zibsAmount);
  const document = useMemo(() => resolveSplitImageAssetUrls(buildBundleDocument(size)), [size]);
  const { source } = useLocalizedLottie(document);
  return source ? <LottieView {...view} source={source} testID={`zibs-bundle-animation-${size}`} /> : null;
}
