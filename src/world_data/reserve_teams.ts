interface NamedClub {
  id: string;
  name: string;
}

const reserveName = /^(?:Jong (?<before>.+)|(?<behind>.+) (?:B|II|U19|U21|U23|Fortuna|NXT))$/;
const clubWordInFront = /^(?:FC|SC|AFC|CF|FK|NK|SK|KF) /;

/** The second teams among a country's clubs. Only their names tell: a first team's with a mark before or behind it. */
export function reserveTeamIds(clubs: readonly NamedClub[]): Set<string> {
  const ids = new Set<string>();
  for (const { id, name } of clubs) {
    const parts = reserveName.exec(name)?.groups;
    const parent = parts?.before ?? parts?.behind;
    if (!parent) continue;
    const forms = [parent, parent.replace(clubWordInFront, "")];
    if (clubs.some((club) => club.id !== id && forms.some((form) => isNameOrEndOfName(form, club.name))))
      ids.add(id);
  }
  return ids;
}

function isNameOrEndOfName(part: string, name: string): boolean {
  return name === part || name.startsWith(`${part} `) || name.endsWith(` ${part}`);
}
