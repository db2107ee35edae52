/** A choice that is on or off; its inside is markup. A tap calls the action with the value. */
export const chipMarkup = (
  action: string,
  value: string | number,
  isOn: boolean,
  inner: string,
  attributes = "",
): string =>
  `<button type="button" class="chip${isOn ? " on" : ""}" aria-pressed="${isOn}" data-${action}="${value}"${attributes}>${inner}</button>`;
