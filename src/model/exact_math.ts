/*
 * The platform's own versions differ in the last digit from browser to browser, and one such digit changes a
 * whole match. These use only operations that are exact everywhere. The polynomials are the minimax forms
 * published with fdlibm (Sun Microsystems, 1993).
 */

/** For angles up to a million radians. */
export function sin(angle: number): number {
  return wave(angle, 0);
}

/** For angles up to a million radians. */
export function cos(angle: number): number {
  return wave(angle, 1);
}

// a quarter turn in three pieces; the first two have 33 bits, so that their products with a count are exact
const QUARTER_1 = 1.5707963267341256;
const QUARTER_2 = 6.077100506303966e-11;
const QUARTER_3 = 2.0222662487959506e-21;

/** The sine so many quarter turns ahead of the angle. */
function wave(angle: number, quartersAhead: number): number {
  const quarters = Math.floor(angle * 0.6366197723675814 + 0.5);
  const rest = angle - quarters * QUARTER_1;
  const step = quarters * QUARTER_2;
  const coarse = rest - step;
  const fine = rest - coarse - step - quarters * QUARTER_3;
  const x = coarse + fine;
  const low = coarse - x + fine;

  const phase = quarters + quartersAhead;
  const z = x * x;
  let value: number;
  if (phase & 1) {
    const r =
      z *
      (0.0416666666666666019 +
        z *
          (-0.00138888888888741096 +
            z *
              (2.48015872894767294e-5 +
                z * (-2.75573143513906633e-7 + z * (2.0875723212981748e-9 + z * -1.13596475577881948e-11)))));
    const half = 0.5 * z;
    const top = 1 - half;
    value = top + (1 - top - half + (z * r - x * low));
  } else {
    const r =
      0.00833333333332248946 +
      z *
        (-1.98412698298579493e-4 +
          z * (2.75573137070700677e-6 + z * (-2.50507602534068634e-8 + z * 1.5896909952115501e-10)));
    const cube = z * x;
    value = x - (z * (0.5 * low - cube * r) - low + cube * 0.166666666666666324);
  }
  return phase & 2 ? -value : value;
}

const HALF_PI_LOW = 6.123233995736766e-17;

export function atan2(y: number, x: number): number {
  const height = Math.abs(y);
  const reach = Math.abs(x);
  const back = x < 0 || (x === 0 && 1 / x < 0);
  let angle: number;
  if (height > reach) {
    const lean = atan(reach / height);
    angle = back ? Math.PI / 2 + (lean + HALF_PI_LOW) : Math.PI / 2 - (lean - HALF_PI_LOW);
  } else {
    const rise = height === 0 ? 0 : atan(height / reach);
    angle = back ? Math.PI - (rise - 2 * HALF_PI_LOW) : rise;
  }
  return y < 0 || (y === 0 && 1 / y < 0) ? -angle : angle;
}

/** For 0 to 1. */
function atan(x: number): number {
  if (x < 0.4375) return x - x * atanTail(x);
  if (x < 0.6875) {
    const t = (2 * x - 1) / (2 + x);
    return 0.4636476090008061 - (t * atanTail(t) - 2.2698777452961687e-17 - t);
  }
  const t = (x - 1) / (x + 1);
  return Math.PI / 4 - (t * atanTail(t) - HALF_PI_LOW / 2 - t);
}

function atanTail(x: number): number {
  const z = x * x;
  const w = z * z;
  const odd =
    0.333333333333329318 +
    w *
      (0.142857142725034664 +
        w *
          (0.0909088713343650656 +
            w * (0.0666107313738753121 + w * (0.0497687799461593236 + w * 0.0162858201153657824))));
  const even =
    -0.199999999998764832 +
    w *
      (-0.111111104054623558 +
        w * (-0.0769187620504482999 + w * (-0.0583357013379057349 + w * -0.0365315727442169155)));
  return z * odd + w * even;
}

const bits = new DataView(new ArrayBuffer(8));
/** 2^-1074 to 2^1023 */
const powersOfTwo = new Float64Array(2098);
for (let i = 0, power = 5e-324; i < powersOfTwo.length; i++, power *= 2) powersOfTwo[i] = power;
const LN2_HIGH = 0.6931471803691238;
const LN2_LOW = 1.9082149292705877e-10;

export function exp(x: number): number {
  if (x > 709.782712893384) return Infinity;
  if (x < -745.1332191019411) return 0;
  const doublings = Math.floor(x * Math.LOG2E + 0.5);
  const high = x - doublings * LN2_HIGH;
  const low = doublings * LN2_LOW;
  const r = high - low;
  const z = r * r;
  const c =
    r -
    z *
      (0.166666666666666019 +
        z *
          (-0.00277777777770155934 +
            z * (6.61375632143793436e-5 + z * (-1.65339022054652515e-6 + z * 4.13813679705723846e-8))));
  const value = 1 + ((r * c) / (2 - c) - low + high);
  // in two steps: the power alone may lie outside the range of numbers
  const half = doublings >> 1;
  return value * powersOfTwo[1074 + half]! * powersOfTwo[1074 + doublings - half]!;
}

export function log(x: number): number {
  if (!(x > 0 && x < Infinity)) return x === 0 ? -Infinity : x > 0 ? x : NaN;
  if (x < 2.2250738585072014e-308) return log(x * 2 ** 54) - 54 * Math.LN2;
  const doublings = binaryExponent(x);
  const f = x * powersOfTwo[1074 - doublings]! - 1;
  const s = f / (2 + f);
  const half = 0.5 * f * f;
  return doublings * LN2_HIGH - (half - (s * (half + logTail(s * s)) + doublings * LN2_LOW) - f);
}

/** x is 2^result times a number between the roots of a half and of two. */
function binaryExponent(x: number): number {
  bits.setFloat64(0, x);
  return ((bits.getInt32(0) + 0x95f62) >> 20) - 1023;
}

function logTail(z: number): number {
  const w = z * z;
  const even = w * (0.399999999994094191 + w * (0.22222198432149784 + w * 0.153138376992093733));
  const odd =
    z *
    (0.666666666666673513 +
      w * (0.285714287436623915 + w * (0.181835721616180501 + w * 0.147981986051165859)));
  return odd + even;
}

/** For a finite base from 0 up. The logarithm needs twice the digits of a number for the power to be right. */
export function pow(base: number, exponent: number): number {
  if (exponent === 0 || base === 1) return 1;
  if (!(base > 0)) return base === 0 ? (exponent > 0 ? 0 : Infinity) : NaN;
  if (base < 2.2250738585072014e-308) return pow(base * 2 ** 54, exponent) / pow(2, 54 * exponent);
  const doublings = binaryExponent(base);
  const mantissa = base * powersOfTwo[1074 - doublings]!;
  const f = mantissa - 1;
  const g = mantissa + 1;
  const s = f / g;
  const product = s * g;
  const sLow = (f - product - productError(s, g, product) - s * (mantissa - (g - 1))) / g;
  const whole = doublings * LN2_HIGH;
  const sum = whole + 2 * s;
  const rest = whole - sum + 2 * s + (s * logTail(s * s) + 2 * sLow + doublings * LN2_LOW);
  const high = sum + rest;
  const low = sum - high + rest;
  const power = high * exponent;
  const value = exp(power);
  return value === Infinity ? value : value + value * (productError(high, exponent, power) + low * exponent);
}

/** What the rounded product of two numbers lacks. */
function productError(a: number, b: number, product: number): number {
  const aHigh = a * 134217729 - (a * 134217729 - a);
  const bHigh = b * 134217729 - (b * 134217729 - b);
  const aLow = a - aHigh;
  const bLow = b - bHigh;
  return aHigh * bHigh - product + aHigh * bLow + aLow * bHigh + aLow * bLow;
}
