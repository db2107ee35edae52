import { translate } from "../../i18n/translate.ts";
import { readSetting, removeSetting, writeSetting } from "../../model/settings.ts";
import { loadImage, makeDrawing, releaseDrawing } from "../../platform/canvas.ts";
import { forgetAddress, readFile, shortAddress, toBase64 } from "../../platform/files.ts";
import { after } from "../../platform/page.ts";
import { pictureSize } from "./picture_size.ts";
import { Refusal } from "./refusal.ts";

const logoKey = (clubId: string): string => `marvane.logo.${clubId}`;

/** Pixels. */
const logoSide = 160;
/** Pixels that a phone can hold while it makes them fewer. */
const largestPicture = 120e6;
const largestFile = 40e6;

/** Pictures of crest packs, as data addresses by club id. */
let crests: ReadonlyMap<string, string> = new Map();
/** Short addresses of the pictures that were shown, by club id. */
const shown = new Map<string, { picture: string; address: string }>();
/** Own logos that were asked for; null for clubs without one. */
const logos = new Map<string, string | null>();

export function setCrestPictures(pictures: ReadonlyMap<string, string>): void {
  crests = pictures;
}

export const hasCrestPicture = (clubId: string): boolean => crests.has(clubId);

/** An address of the club's own logo, else of its picture in a crest pack. */
export function clubLogo(clubId: string): string | null {
  const picture = ownLogo(clubId) ?? crests.get(clubId);
  const known = shown.get(clubId);
  if (known?.picture === picture) return known?.address ?? null;
  // the page may still show it
  if (known) after(10_000, () => forgetAddress(known.address));
  if (!picture) {
    shown.delete(clubId);
    return null;
  }
  const address = shortAddress(picture);
  shown.set(clubId, { picture, address });
  return address;
}

export const hasClubLogo = (clubId: string): boolean => ownLogo(clubId) !== null;

function ownLogo(clubId: string): string | null {
  let logo = logos.get(clubId);
  if (logo === undefined) {
    logo = clubId ? readSetting(logoKey(clubId)) : null;
    logos.set(clubId, logo);
  }
  return logo;
}

export function removeClubLogo(clubId: string): void {
  removeSetting(logoKey(clubId));
  logos.delete(clubId);
}

/** Makes the picture small and gives it to the club. False when it is gone with the page; refuses what is no picture. */
export async function importClubLogo(clubId: string, file: File): Promise<boolean> {
  if (!file.type.startsWith("image/")) {
    throw new Refusal(translate("Bir görsel dosyası seç", "Choose an image file"));
  }
  const logo = await makeLogo(file);
  if (!logo) throw new Refusal(translate("Görsel açılamadı", "The image couldn't be opened"));
  const stored = writeSetting(logoKey(clubId), logo);
  logos.delete(clubId);
  return stored;
}

async function makeLogo(file: File): Promise<string | null> {
  const read = await readFile(file, largestFile);
  const size = read && pictureSize(read.bytes);
  // a drawing can keep the page busy for ever: only pictures made of pixels have a size here
  if (!size || size.width * size.height > largestPicture) return null;
  const address = URL.createObjectURL(file);
  const image = await loadImage(address);
  forgetAddress(address);
  if (!image) return null;
  const [width, height] = [image.naturalWidth || logoSide, image.naturalHeight || logoSide];
  const scale = Math.min(1, logoSide / Math.max(width, height));
  const drawing = makeDrawing(width * scale, height * scale);
  if (!drawing) return null;
  const { surface, context } = drawing;
  context.imageSmoothingQuality = "high";
  context.drawImage(image, 0, 0, surface.width, surface.height);
  const png = await pngOf(surface);
  releaseDrawing(drawing);
  const base64 = png && (await toBase64(new Uint8Array(await png.arrayBuffer())));
  return base64 && `data:image/png;base64,${base64}`;
}

const pngOf = (surface: OffscreenCanvas | HTMLCanvasElement): Promise<Blob | null> =>
  "convertToBlob" in surface
    ? surface.convertToBlob({ type: "image/png" })
    : new Promise((resolve) => surface.toBlob(resolve, "image/png"));
