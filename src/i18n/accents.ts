/** "Göztepe" becomes "Goztepe"; the dotless ı has no accent to lose. */
export function withoutAccents(text: string): string {
  return text.normalize("NFD").replace(/[\u0300-\u036f]/g, "");
}
