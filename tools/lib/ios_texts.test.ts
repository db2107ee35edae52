/*
 * Runs addInfoTexts on a cut-down Xcode project and reads the result back with regular
 * expressions. The identifiers of the new entries are not known beforehand, so the test first
 * takes them from the result and then looks for them in the lists that must name them.
 */
import { expect, test } from "vitest";
import { uiLanguages } from "../../src/i18n/language.ts";
// @ts-expect-error a build tool without types
import { addInfoTexts, infoTexts, usageTexts } from "./ios_texts.mjs";

/** As the app's tools make it, without what is of no concern here. */
const project = `
/* Begin PBXBuildFile section */
		504EC30D1FED79650016851F /* Main.storyboard in Resources */ = {isa = PBXBuildFile; fileRef = 504EC30B1FED79650016851F /* Main.storyboard */; };
/* End PBXBuildFile section */
/* Begin PBXFileReference section */
		504EC3131FED79650016851F /* Info.plist */ = {isa = PBXFileReference; path = Info.plist; sourceTree = "<group>"; };
/* End PBXFileReference section */
			children = (
				504EC3131FED79650016851F /* Info.plist */,
			);
			knownRegions = (
				en,
				Base,
			);
			files = (
				504EC30D1FED79650016851F /* Main.storyboard in Resources */,
			);
/* Begin PBXVariantGroup section */
/* End PBXVariantGroup section */
`;

test("iOS finds the reasons for camera and microphone in every language of the game", () => {
  const languages = Object.keys(usageTexts);
  // Both lists keep duplicates, so two keys with the same first two letters would fail here as
  // surely as a missing language.
  expect(languages.map((language) => language.slice(0, 2)).sort()).toEqual([...uiLanguages].sort());

  const made: string = addInfoTexts(project);
  const [, group] = /fileRef = (\w{24}) \/\* InfoPlist\.strings/.exec(made)!;
  const [, resource] = /(\w{24}) \/\* InfoPlist\.strings in Resources \*\/ =/.exec(made)!;
  const [, members] = new RegExp(
    `${group} [^=]*= \\{\\s*isa = PBXVariantGroup;\\s*children = \\(([^)]*)`,
  ).exec(made)!;
  // The identifier must follow the opening bracket directly, so the new entry has to come first in
  // its list.
  expect(made).toMatch(new RegExp(`children = \\(\\s*${group} `));
  expect(made).toMatch(new RegExp(`files = \\(\\s*${resource} `));
  for (const language of languages) {
    const [, id] = new RegExp(`(\\w{24}) .*path = "${language}\\.lproj/InfoPlist\\.strings"`).exec(made)!;
    expect(members).toContain(id);
    expect(/knownRegions = \(([^)]*)/.exec(made)![1]).toContain(language);
    // a quotation mark or a backslash would end the text early
    expect(infoTexts(language)).toMatch(/^(NS\w+UsageDescription = "[^"\\]+";\n){2}$/);
  }
  // tools/phone.mjs edits the same project on each run for iOS, so a second pass must add nothing.
  expect(addInfoTexts(made), "once is enough").toBe(made);
  expect(addInfoTexts("another project")).toBe("another project");
});
