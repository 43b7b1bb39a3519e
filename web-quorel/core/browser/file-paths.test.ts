/*
 * Runs the functions of `pathUtils` against a table of arguments and expected results. One test
 * body serves all rows: it looks up the function by name, calls it with the row's arguments and
 * compares the result. The rows concentrate on the edges, such as empty and non-text input,
 * network paths, drives, slashes at the end and names with unusual dots.
 */
import { expect, test } from "vitest"
import { pathUtils } from "./file-paths"

/**
 * Leaves out the three constants, so that a row can only name a function.
 */
type Operation = Exclude<keyof typeof pathUtils, "VERSION" | "sep" | "delimiter">

// Drives behave differently from function to function, and the rows record this: `isAbsolute`
// accepts "c:\\x", `dirname` returns "C:/" with its slash, `normalize` reduces "C:/.." to ".", and
// `resolve` puts a slash in front, as in "/C:/a/b". Change such a row only together with the code
// that relies on the result.
test.each<[Operation, unknown[], unknown]>([
    ["toUnix", ["C:\\Users\\me\\\\Videos"], "C:/Users/me/Videos"],
    ["toUnix", ["\\\\server\\share\\\\x"], "//server/share/x"],
    ["toUnix", [undefined], undefined],

    ["isAbsolute", ["/x"], true],
    ["isAbsolute", ["//x"], true],
    ["isAbsolute", ["c:\\x"], true],
    ["isAbsolute", ["C:"], false],
    ["isAbsolute", ["C:x"], false],
    ["isAbsolute", ["x/y"], false],
    ["isAbsolute", [""], false],
    ["isAbsolute", [5], false],

    ["normalize", [""], "."],
    ["normalize", ["a/../"], "."],
    ["normalize", ["/.."], "/"],
    ["normalize", ["a/../../b"], "../b"],
    ["normalize", ["a//b/./"], "a/b/"],
    ["normalize", ["//server/x/../y"], "//server/y"],
    ["normalize", ["C:\\a\\..\\b"], "C:/b"],
    ["normalize", ["C:/.."], "."],

    ["normalizeSafe", ["./a/b/../c"], "./a/c"],
    ["normalizeSafe", ["//./pipe/x/../y"], "//./pipe/y"],
    ["normalizeSafe", ["//./"], "//."],
    ["normalizeSafe", ["./.."], ".."],
    ["normalizeTrim", ["./a/"], "./a"],

    ["join", ["a", "", undefined, "b"], "a/b"],
    ["join", ["", ""], "."],
    ["join", ["/a", "/b"], "/a/b"],
    ["join", ["/", "a"], "/a"],
    ["join", ["\\\\server", "share"], "//server/share"],
    ["joinSafe", ["./a", "b"], "./a/b"],
    ["joinSafe", ["a", "b"], "a/b"],

    ["resolve", [], "/"],
    ["resolve", [".."], "/"],
    ["resolve", ["a", "b/"], "/a/b"],
    ["resolve", ["/x", "y", "/z"], "/z"],
    ["resolve", ["/", "a"], "/a"],
    ["resolve", ["C:/a", "b"], "/C:/a/b"],

    ["relative", ["/a/b/c", "/a/d"], "../../d"],
    ["relative", ["/a", "/a/b/c"], "b/c"],
    ["relative", ["/a", "/a/"], ""],
    ["relative", ["//a", "/a"], "."],

    ["dirname", ["/a"], "/"],
    ["dirname", ["//a"], "//"],
    ["dirname", ["/a/b/"], "/a"],
    ["dirname", ["C:\\file"], "C:/"],
    ["dirname", ["\\\\server\\share\\file"], "//server/share"],
    ["dirname", ["C:/"], "."],
    ["dirname", [null], "."],

    ["basename", ["/"], ""],
    ["basename", ["C:\\dir\\file.mkv", ".mkv"], "file"],
    ["basename", ["file.mkv", "mkv"], "file."],
    ["basename", [".mkv", ".mkv"], ""],

    ["extname", ["a.tar.gz"], ".gz"],
    ["extname", [".bashrc"], ""],
    ["extname", ["dir.d/file"], ""],
    ["extname", ["a."], "."],
    ["extname", [".."], "."],

    ["parse", ["/home/u/file.txt"], { root: "/", dir: "/home/u", base: "file.txt", ext: ".txt", name: "file" }],
    ["parse", ["C:/x/y."], { root: "", dir: "C:/x", base: "y.", ext: "", name: "y." }],
    ["parse", ["//a"], { root: "//", dir: "//", base: "a", ext: "", name: "a" }],
    ["parse", [""], { root: "", dir: "", base: "", ext: "", name: "" }],

    ["format", [{ dir: "/a", base: "b" }], "/a/b"],
    ["format", [{ dir: "C:\\", name: "b", ext: ".txt" }], "C:/b.txt"],
    ["format", [{ root: "/", base: "//b" }], "/b"],
    ["format", [{}], "."],

    ["addExt", ["a.txt", "txt"], "a.txt"],
    ["addExt", ["a", "txt"], "a.txt"],
    ["trimExt", ["movie.mkv"], "movie"],
    ["trimExt", ["archive.longext"], "archive.longext"],
    ["trimExt", ["archive.longext", [], 8], "archive"],
    ["trimExt", ["movie.mkv", ["mkv"]], "movie.mkv"],
    ["removeExt", ["a.srt", "srt"], "a"],
    ["removeExt", ["a.srt", "ass"], "a.srt"],
    ["changeExt", ["a.srt", "ass"], "a.ass"],
    ["defaultExt", ["a", ".mkv"], "a.mkv"],
    ["defaultExt", ["a.mp4", ".mkv"], "a.mp4"],
])("%s of %j is %j", (operation, args, result) => {
    // The functions have different parameters, so the cast is needed to call them with a list of
    // unknown values.
    const operate = pathUtils[operation] as (...args: unknown[]) => unknown
    // `toEqual` compares contents, which the objects returned by `parse` need.
    expect(operate(...args)).toEqual(result)
})
