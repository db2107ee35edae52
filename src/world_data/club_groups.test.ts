/*
 * Feeds made-up lists to the functions that pick out reserve sides, big clubs with town rivals,
 * and first and last names.
 */
import { expect, test } from "vitest";
import { bigClubsAndDerbies } from "./derby_groups.ts";
import { buildNameLists } from "./name_lists.ts";
import { reserveTeamIds } from "./reserve_teams.ts";

test("a reserve side bears the name of a club that is there", () => {
  const names = [
    "FC Oudegracht",
    "Jong Oudegracht",
    "Clérigos",
    "FC Clérigos B",
    "Urgull Donostia",
    "Urgull II",
    "Fortuna",
    "Isartor Fortuna",
    "Jong Geul",
    "Plan B",
  ];
  // Jong Geul and Plan B look like reserve sides, but no other name in the list holds Geul or
  // Plan, so they stay out.
  const reserves = reserveTeamIds(names.map((name) => ({ id: name, name })));
  expect([...reserves]).toEqual(["Jong Oudegracht", "FC Clérigos B", "Urgull II"]);
});

test("rivals are the three strongest of a town, and the country's three strongest", () => {
  const clubs = [
    { id: "a", city: "Riga", level: 7 },
    { id: "b", city: "Riga", level: 9 },
    { id: "c", city: "Riga", level: 8 },
    { id: "d", city: "Riga", level: 8 },
    { id: "e", city: "Letonya", level: 9 },
    { id: "f", city: "Letonya", level: 6 },
    { id: "g", level: 6 },
    { id: "h", city: "Jelgava", level: 6 },
  ];
  // Equal levels go by id: b before e at 9, c before d at 8. Riga's a, at 7, is the fourth and
  // drops out; Letonya is the country's own name, g has no town and h no neighbour, so none of
  // them makes a derby.
  expect(bigClubsAndDerbies(clubs, clubs, "Letonya")).toEqual({
    big: ["b", "e", "c"],
    derbies: [["b", "c", "d"]],
  });
});

test("name lists take a name apart behind its first word, and a short list is filled up", () => {
  const { first, last } = buildNameLists([
    { name: "Roy Van der Horst" },
    { name: "Roy Bos" },
    { name: "Pelé" },
  ]);
  // Roy counts once although two players bear it; Mehmet is in no player's name and comes from the
  // filling.
  expect(first.slice(0, 2)).toEqual(["Roy", "Mehmet"]);
  expect(last.slice(0, 3)).toEqual(["Van der Horst", "Bos", "Yılmaz"]);
  const many = Array.from({ length: 300 }, (_, i) => ({ name: `G${i} S${i}` }));
  const { first: given, last: surnames } = buildNameLists(many);
  expect([given.length, surnames.length]).toEqual([160, 240]);
});
