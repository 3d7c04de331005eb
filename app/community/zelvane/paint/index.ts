export { type ZelvaneFill, ZelvaneFillPaint } from './fill-paint';
export { GradientFill, type GradientStop } from './gradient-fill';
