/** Files from and for the user, compression, and the shipped data files. A failure is null or false. */

export interface PickedFile {
  name: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/** Opens the chooser of a file field. The same file can be chosen twice in a row. */
export function pickLocalFile(
  field: HTMLInputElement,
  chosen: (file: File) => void,
  kind: "" | "image/*" = "",
): void {
  field.value = "";
  field.accept = kind;
  field.onchange = () => {
    const file = field.files?.[0];
    if (file) chosen(file);
  };
  field.click();
}

/** Reads a file that the user chose; null when it cannot be read or is larger than the limit. */
export async function readFile(file: File, limit = Infinity): Promise<PickedFile | null> {
  if (file.size > limit) return null;
  try {
    return { name: file.name, bytes: new Uint8Array(await file.arrayBuffer()) };
  } catch {
    return null;
  }
}

/** Hands the user a file through the browser's download. */
export function downloadFile(name: string, bytes: Uint8Array<ArrayBuffer>, type: string): boolean {
  try {
    const address = URL.createObjectURL(new Blob([bytes], { type }));
    const link = document.createElement("a");
    link.href = address;
    link.download = name;
    link.click();
    setTimeout(() => URL.revokeObjectURL(address), 30_000);
    return true;
  } catch {
    return false;
  }
}

export async function gzip(bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer> | null> {
  if (typeof CompressionStream === "undefined") return null;
  return collect(new Blob([bytes]).stream().pipeThrough(new CompressionStream("gzip")), Infinity);
}

/** The limit keeps a small file from unpacking into gigabytes. */
export async function gunzip(
  bytes: Uint8Array<ArrayBuffer>,
  limit: number,
): Promise<Uint8Array<ArrayBuffer> | null> {
  if (typeof DecompressionStream === "undefined") return null;
  return collect(new Blob([bytes]).stream().pipeThrough(new DecompressionStream("gzip")), limit);
}

async function collect(
  stream: ReadableStream<Uint8Array<ArrayBuffer>>,
  limit: number,
): Promise<Uint8Array<ArrayBuffer> | null> {
  const reader = stream.getReader();
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  let size = 0;
  try {
    for (;;) {
      const { done, value } = await reader.read();
      if (done) break;
      size += value.length;
      if (size > limit) {
        reader.cancel().catch(() => undefined);
        return null;
      }
      pieces.push(value);
    }
    return new Uint8Array(await new Blob(pieces).arrayBuffer());
  } catch {
    return null;
  }
}

/** Base64 without a data address around it, for the native bridge. */
export function toBase64(bytes: Uint8Array<ArrayBuffer>): Promise<string | null> {
  return new Promise((resolve) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^[^,]*,/, ""));
    reader.onerror = () => resolve(null);
    reader.readAsDataURL(new Blob([bytes]));
  });
}

/** Empty when the text is no base64. */
export function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  try {
    return Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
  } catch {
    return new Uint8Array();
  }
}

/** A short address for what a data address holds, as long as the page lives. */
export function shortAddress(dataAddress: string): string {
  const [, type = "", data = ""] = /^data:([^;]+);base64,(.*)$/.exec(dataAddress) ?? [];
  return URL.createObjectURL(new Blob([fromBase64(data)], { type }));
}

export const forgetAddress = (address: string): void => URL.revokeObjectURL(address);

/** Milliseconds: a server that never comes to an end is no answer. */
const longestDownload = 600_000;

/**
 * Something from elsewhere, asked for anew. Null when there is no answer, or it is larger than the limit in bytes.
 */
export async function fetchForeign(
  address: string,
  limit: number,
): Promise<{ status: number; text: string } | null> {
  try {
    const signal = AbortSignal.timeout(longestDownload);
    const response = await fetch(address, { cache: "no-cache", credentials: "omit", signal });
    const bytes = response.body ? await collect(response.body, limit) : new Uint8Array();
    return bytes && { status: response.status, text: new TextDecoder().decode(bytes) };
  } catch {
    return null;
  }
}

/** A shipped JSON file by its path relative to the page; undefined when it is missing or damaged. */
export async function fetchJson(path: string, cache: RequestCache = "default"): Promise<unknown> {
  try {
    const response = await fetch(path, { cache });
    return response.ok ? await response.json() : undefined;
  } catch {
    return undefined;
  }
}
