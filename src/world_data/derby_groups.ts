interface CityClub {
  id: string;
  city?: string;
  level: number;
}

const strongestOf = 3;

/**
 * A country's big clubs and its rivals in one town. A club whose town nobody recorded carries the country's name
 * instead, which makes no derby.
 */
export function bigClubsAndDerbies(
  topTier: readonly CityClub[],
  clubs: readonly CityClub[],
  countryName: string,
): { big: string[]; derbies: string[][] } {
  const cities = new Map<string, CityClub[]>();
  for (const club of clubs) {
    if (!club.city || club.city === countryName) continue;
    const neighbours = cities.get(club.city);
    if (neighbours) neighbours.push(club);
    else cities.set(club.city, [club]);
  }
  return {
    big: strongest(topTier),
    derbies: [...cities.values()].filter((neighbours) => neighbours.length > 1).map(strongest),
  };
}

function strongest(clubs: readonly CityClub[]): string[] {
  return [...clubs]
    .sort((a, b) => b.level - a.level || (a.id < b.id ? -1 : 1))
    .slice(0, strongestOf)
    .map((club) => club.id);
}
