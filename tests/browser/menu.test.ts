/*
 * Plays through the game's menu in a browser, as a player would: by keys on show, the keyboard and
 * a phone's back button. The tests get their page from openHome, which hands it over once the home
 * screen can be used, and then judge by what stands in the page: the screen marked "on", counts of
 * keys, texts and measured sizes. Nothing passes from one test to the next. Within a test the
 * order matters, because later steps rely on what earlier ones chose, stored or blocked.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { desktop, openGame, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";

useBrowser();

/**
 * A locator's getAttribute waits for a match and throws when there are several, so each reading
 * also proves that no two screens are on at once.
 */
const screenOnShow = (page: Page) => page.locator(".mm-screen.on").getAttribute("data-screen");

/**
 * Waits for a key inside the home screen, not just for the screen, so that callers can click at
 * once without a wait of their own.
 */
async function openHome(options: Parameters<typeof openGame>[1] = {}): Promise<Page> {
  const page = await openGame("", options);
  await page.waitForSelector('[data-screen="home"].on [data-go]');
  return page;
}

test("a player finds his way from the first start to a kick-off abroad, and back", async () => {
  const page = await openHome();
  // The keys are on the home screen, so each turn has to end with the way back, or the next key
  // could not be clicked.
  for (const key of await page.locator(".mm-console [data-go]").all()) {
    const place = await key.getAttribute("data-go");
    await key.click();
    expect(await screenOnShow(page)).toBe(place);
    await page.click(".mm-screen.on [data-back]");
  }

  await page.click('[data-go="quick"]');
  await page.click("[data-countries]");
  // Escape has to do two things: take the board away and give the focus back to the key that
  // opened it, so that a player at the keyboard doesn't lose his place.
  await page.keyboard.press("Escape");
  expect(await page.locator(".mq-board").count()).toBe(0);
  expect(await page.locator("[data-countries]:focus").count()).toBe(1);
  await page.click("[data-countries]");
  await page.click('[data-cc="eng"]');
  await page.click('[data-lg="eng6s"]');
  // The row of tabs can be wider than its frame, so the chosen one has to be scrolled into view.
  // Its right edge may pass that of the frame by one pixel, which leaves room for fractions: a
  // frame at 10 with a width of 300 lets the tab end at 311.
  const tab = (await page.locator(".picker .tab.on").boundingBox())!;
  const tabs = (await page.locator(".picker .tabs").boundingBox())!;
  expect(tab.x + tab.width, "the chosen league is on show").toBeLessThanOrEqual(tabs.x + tabs.width + 1);

  await page.click("[data-countries]");
  await page.click('[data-cc="esp"]');
  await page.click('[data-lg="esp2"]');
  const clubs = page.locator("[data-club] b");
  // The names are read before the clicks, to be compared with the match later. The order of the
  // clicks decides who plays at home, not the order in the list: the thirteenth club is pressed
  // first and becomes the home side, the fourth becomes the guest.
  const [home, away] = [await clubs.nth(12).textContent(), await clubs.nth(3).textContent()];
  await clubs.nth(12).click();
  await clubs.nth(3).click();
  await page.click("[data-kick-off]");
  await page.waitForSelector("#tactics.open .tc-go");
  expect(await page.locator("#name0, #name1").allTextContents()).toEqual([home, away]);

  // The page puts __start on its global scope, which TypeScript doesn't know, hence the cast. With
  // a match begun, the menu has something to offer under "resume", and that key must close the
  // menu.
  await page.evaluate(() => (globalThis as unknown as { __start(): void }).__start());
  await page.click("#newBtn");
  await page.click('[data-go="resume"]');
  expect(await page.locator("#menu.open").count()).toBe(0);

  // A reload empties the page's memory, so a home club that is still in its slot must have been
  // stored.
  await page.reload();
  await page.click('[data-go="quick"]');
  expect(await page.textContent('[data-slot="home"]')).toContain(home);
});

test("without the world's files there is Turkey, and a way to try again", async () => {
  const page = await openHome({ expectErrors: true });
  const refuse = "**/world/*.json";
  // Blocked only after the home screen is there and before the picker asks for the countries. From
  // here on each such request fails as it would without a network.
  await page.route(refuse, (route) => route.abort());
  await page.click('[data-go="quick"]');
  await page.waitForSelector("[data-retry]");
  expect(await page.locator("[data-club]").count()).toBe(18);

  // The block has to go before the retry, or the second attempt would fail like the first.
  await page.unroute(refuse);
  await page.click("[data-retry]");
  await page.click("[data-countries]");
  await page.waitForSelector('[data-cc="eng"]');
  expect(await page.locator("[data-cc]").count()).toBe(62);

  await page.route(refuse, (route) => route.fulfill({ body: '{"format":"?"' }));
  await page.click('[data-cc="ita"]');
  await page.click("[data-club]");
  await page.click("[data-kick-off]");
  await page.waitForSelector("#tactics.open");
  expect(await page.textContent(".toast")).toContain("stand-ins");
});

test("no stored setting stops a start", async () => {
  const page = await openHome();
  // Split at the spaces and put behind "marvane.", so "gfx" is stored as "marvane.gfx". A new
  // stored setting has to be added here to be covered.
  const keys =
    "prefs.v1 gfx sound lang formats open restarts crash backup.last rating page database newer.marvane.career.v1 career.v1 slots";
  // Each text is wrong in its own way: two are valid JSON of an unexpected kind, "{" cannot be
  // parsed, the object has fields of the wrong types, and 1e999 is parsed as Infinity.
  for (const text of ["null", "[]", "{", '{"home":{},"homeClub":7,"cur":[],"at":1}', "1e999"]) {
    // The function runs in the page and sees no variables of this file, so the names and the text
    // go in as an argument. Clearing first removes what the start before this one has stored.
    await page.evaluate(
      ([names, value]) => {
        localStorage.clear();
        for (const name of names!.split(" ")) localStorage.setItem(`marvane.${name}`, value!);
      },
      [keys, text],
    );
    await page.reload();
    await page.waitForSelector('[data-screen="home"].on [data-go="quick"]');
    await page.click('[data-go="quick"]');
    // An enabled kick-off key shows that the picker works with two clubs, not merely that it was
    // drawn.
    await page.waitForSelector("[data-kick-off]:enabled");
  }
});

test("whatever stands on a career's card, the menu opens", async () => {
  const page = await openHome();
  // Repeats of the control characters in the first card: 300,000 single ones, "Ada", then 300,000
  // groups of five characters, 1,800,003 in all. Code that called itself once per character would
  // run out of stack here.
  const deep = 300_000;
  const names = { manager: "Ada", club: "trabzonspor", clubName: "Karadeniz FK", season: 2026, round: 3 };
  // Each card starts from the good names and spoils some of them: the first has an enormous
  // manager's name, the second wrong types in the further fields, the third wrong types in the
  // names themselves.
  const cards = [
    { ...names, manager: `${"\u0001".repeat(deep)}Ada${"\u0002Ada\u0003".repeat(deep)}` },
    { ...names, colors: null, next: { opp: 7 }, headlines: [null], teams: 18, league: {}, pos: "x" },
    { ...names, manager: 7, clubName: null, season: 1e300, round: {}, next: [], stars: "many" },
  ];
  for (const card of cards) {
    await page.evaluate(
      (card) =>
        new Promise((done) => {
          // There is no upgrade handler, so the store must exist already. The game has made it by
          // the time openHome returns; in a fresh database the transaction would throw.
          indexedDB.open("marvane-save", 1).onsuccess = ({ target }) => {
            const { result: database } = target as IDBOpenDBRequest;
            const transaction = database.transaction("saves", "readwrite");
            const career = { home: "a", records: [], card };
            transaction.objectStore("saves").put(career, "marvane.career.v1");
            // Waits for the whole transaction and not for the put, because a reload before the
            // commit could lose the card, and the test would then look at the one before.
            transaction.oncomplete = done;
          };
        }),
      card,
    );
    await page.reload();
    await page.locator('.pass [data-go="career"]', { hasText: "Continue" }).waitFor();
  }
});

test("the phone's back button closes what is open, goes home, and leaves the app", async () => {
  const page = await openHome({
    before: () => {
      const scope = globalThis as unknown as { __native: object; pressBack(): void; left: boolean };
      // Takes the place of the phone's own shell. The handler that the game registers is kept as
      // pressBack, for the test to call, and exitApp just leaves a mark, since a browser page has
      // no app to leave.
      scope.__native = {
        onBackButton: (pressed: () => void) => {
          scope.pressBack = pressed;
        },
        exitApp: () => {
          scope.left = true;
        },
      };
    },
  });
  const pressBack = () => page.evaluate(() => (globalThis as unknown as { pressBack(): void }).pressBack());
  await page.click('[data-go="quick"]');
  await page.click("[data-countries]");
  // Three presses, each one level further out: from the board to the quick match, from there to
  // home, and from home out of the app.
  await pressBack();
  expect(await page.locator(".mq-board").count()).toBe(0);
  expect(await screenOnShow(page)).toBe("quick");
  await pressBack();
  expect(await screenOnShow(page)).toBe("home");
  await pressBack();
  expect(await page.evaluate(() => (globalThis as unknown as { left: boolean }).left)).toBe(true);
});

test("everything in the menu can be read and tapped, with the longest of names", async () => {
  for (const [viewport, locale] of [
    [smallPhone, "de-DE"],
    [phone, "ja-JP"],
    [phone, "tr-TR"],
    [desktop, "pl-PL"],
  ] as const) {
    const page = await openHome({
      viewport,
      locale,
      // Stored in advance, so that the home screen has to show this club from the start: a long
      // name, and two colours so close to white that they can hardly be told apart.
      before: () => {
        const club = { id: "xyz.x", name: "Oberschweinfurth-Nord Turnverein 09", short: "OBS", city: "X" };
        const homeClub = { ...club, colors: ["#ffffff", "#f4f4f4"], level: 9 };
        localStorage.setItem("marvane.prefs.v1", JSON.stringify({ home: club.id, homeClub }));
      },
    });
    // the match that waits behind the menu has its own tests
    await page.addStyleTag({ content: ".match * { visibility: hidden !important }" });
    // Measured at four places: home, the picker, the board of countries and the credits. The four
    // empty lists at the end keep that order, so a failure shows which place is at fault.
    const faults = [await sizeFaults(page)];
    await page.click('[data-go="quick"]');
    await page.waitForSelector("[data-club]");
    faults.push(await sizeFaults(page));
    await page.click("[data-countries]");
    await page.waitForSelector('[data-cc="eng"]');
    faults.push(await sizeFaults(page));
    await page.click(".mq-shut");
    // page.click takes the first match. Without ":visible" that could be the back key of a screen
    // that is not on show, and the click would wait for it in vain.
    await page.click("[data-back]:visible");
    await page.click('[data-go="credits"]');
    faults.push(await sizeFaults(page));
    expect(faults, locale).toEqual([[], [], [], []]);
    await page.context().close();
  }
});

test("names are fitted again when the window changes", async () => {
  const page = await openHome({ viewport: desktop, locale: "tr-TR" });
  await page.addStyleTag({ content: ".match * { visibility: hidden !important }" });
  await page.click('[data-go="quick"]');
  await page.waitForSelector("[data-club]");
  // The names were fitted to the wide window, and nothing is pressed after this, so the change of
  // size alone must bring the new fitting. It may come a little later, hence the poll.
  await page.setViewportSize(smallPhone);
  await expect.poll(() => sizeFaults(page), { timeout: 10_000 }).toEqual([]);
});
