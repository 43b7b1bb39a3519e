/*
 * Tests the player's IPC channels from the handler down to real files, with only Electron
 * replaced. The fake `ipcMain` collects the handlers in a map when `registerMpvCoreIpc` runs, once
 * for all tests, and `ask` then calls them as a page would. Electron's folders lie below
 * `place.root`, which changes before each test. This works because the fake `getPath` reads the
 * root at the time of the call.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { basename, dirname, join } from "node:path"
import { shell } from "electron"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { ShaderList } from "../../src/channels"
import { mainLog } from "../log"
import { QUOREL_SETTINGS_DEFAULTS } from "../settings-file"
import { registerMpvCoreIpc } from "./player-channels"

type Handler = (event: object, ...args: unknown[]) => unknown
/**
 * `vi.mock` factories are moved above the imports, so the state they share with the tests has to
 * be hoisted too. `place` is an object so that the root can be replaced later.
 */
const { handlers, place } = vi.hoisted(() => ({ handlers: new Map<string, Handler>(), place: { root: "" } }))

vi.mock("electron", () => ({
    ipcMain: { handle: (channel: string, handler: Handler) => handlers.set(channel, handler) },
    app: { getPath: (folder: string) => `${place.root}/${folder}`, getAppPath: () => `${place.root}/application` },
    shell: { openPath: vi.fn(async () => "") },
}))
vi.spyOn(mainLog, "info").mockReturnValue()

registerMpvCoreIpc({ get: () => QUOREL_SETTINGS_DEFAULTS, updateLogging() {} })
/**
 * Calls the handler directly, so an error from a synchronous handler is thrown here and not
 * returned as a rejected promise. `Answer` is only a cast, and an unregistered channel gives
 * undefined.
 */
const ask = <Answer = unknown>(channel: string, ...args: unknown[]) =>
    handlers.get(`mpvcore:${channel}`)?.({ sender: {} }, ...args) as Answer

const inRoot = (path: string) => join(place.root, path)

function put(path: string, content = "") {
    mkdirSync(dirname(inRoot(path)), { recursive: true })
    writeFileSync(inRoot(path), content)
}

/** On Windows, creates a junction, which needs no special permission, unlike a link to a file. */
const linkFolder = (target: string, link: string) => symlinkSync(inRoot(target), inRoot(link), "junction")
/**
 * Tests leave out links to files on Windows, where creating them can need a special permission.
 */
const mayLinkFiles = process.platform !== "win32"

beforeEach(() => {
    place.root = mkdtempSync(join(tmpdir(), "quorel-mpvcore-"))
})
afterEach(() => rmSync(place.root, { recursive: true }))

// The cases cover replaced characters and a lowercased extension, removed parent folders, a
// fallback for a name without a stem, and a stem of 120 characters that is cut to 80.
test.each([
    ["My Show [1080p].ASS", "My-Show-1080p", ".ass"],
    ["../../evil.srt", "evil", ".srt"],
    ["...srt", "subtitle", ".srt"],
    [`${"long".repeat(30)}.vtt`, "long".repeat(20), ".vtt"],
])("writes the subtitle %s to a new file", (name, stem, extension) => {
    const path = ask<string>("create-temp-subtitle", name, "Grüße")
    expect(dirname(path)).toBe(inRoot("temp/tovarin-mpvcore"))
    // The backslash before the extension escapes its dot, so `.ass` becomes `\.ass` in the
    // pattern.
    expect(basename(path)).toMatch(new RegExp(`^${stem}-\\d{13}-[0-9a-z]{1,8}\\${extension}$`))
    expect(readFileSync(path, "utf8")).toBe("Grüße")
})

// `.srt` alone counts as a name without an extension. The subtitle limit is in bytes, not
// characters: "é" takes two bytes in UTF-8, so 10 × 1024 × 1024 of them are exactly 20 MiB, and
// the final dot exceeds the limit by one byte.
test.each([
    ["create-temp-subtitle", ["English", "text"], "Unsupported subtitle file type"],
    ["create-temp-subtitle", ["a.sub", "text"], "Unsupported subtitle file type"],
    ["create-temp-subtitle", [".srt", "text"], "Unsupported subtitle file type"],
    ["create-temp-subtitle", ["a.srt", 1], "Subtitle content must be text"],
    ["create-temp-subtitle", ["a.srt", `${"é".repeat(10 * 1024 * 1024)}.`], "Subtitle file exceeds the 20 MiB limit"],
    ["write-config-file", [null], "MPV config must be text"],
    ["write-config-file", ["x".repeat(1024 * 1024 + 1)], "MPV config exceeds the 1 MiB limit"],
    ["scan-anime4k-directory", ["missing"], "ENOENT"],
    ["scan-anime4k-directory", [import.meta.filename], "Shader path must be a directory"],
])("%s rejects invalid values (%#)", (channel, args, message) => {
    expect(() => ask(channel, ...args)).toThrow(message)
})

// The counterpart of the rejected case above: exactly at the limit is still allowed.
test("accepts a subtitle of 20 MiB", () => {
    expect(() => ask("create-temp-subtitle", "a.srt", "é".repeat(10 * 1024 * 1024))).not.toThrow()
})

test("writes the player's configuration file, and deletes it if the new content is blank", () => {
    const path = ask<string>("write-config-file", "deband=no")
    expect(path).toBe(inRoot("userData/mpvcore/mpv.conf"))
    expect(readFileSync(path, "utf8")).toBe("deband=no")
    // The blank texts have 1,200,000 and 2,400,000 bytes, both over the 1 MiB limit, so this also
    // shows that blank content is handled before the size check. The second round deletes a file
    // that is already gone, which must not fail.
    for (const time of [1, 2]) expect(ask("write-config-file", " \n".repeat(600_000 * time))).toBeNull()
    expect(readdirSync(dirname(path))).toEqual([])
})

test("saves screenshots only in the screenshots folder, which may be a link", () => {
    mkdirSync(inRoot("other-disk"))
    mkdirSync(inRoot("pictures"))
    // The screenshots folder itself is a link here, so a path in it resolves to `other-disk`. The
    // check must resolve both sides before comparing them.
    linkFolder("other-disk", "pictures/Tovarin")
    const path = ask<string>("create-screenshot-path")
    expect(dirname(path)).toBe(inRoot("pictures/Tovarin"))
    expect(ask("create-screenshot-path")).not.toBe(path)
    expect(ask("save-screenshot", path, "aGVsbG8=")).toBe(true)
    expect(readFileSync(path, "utf8")).toBe("hello")

    put("pictures/Tovarin-x/own.png", "own")
    // A link within the screenshots folder that leads out of it. The path looks as if it were
    // inside until its parent folder is resolved.
    linkFolder("pictures/Tovarin-x", "other-disk/linked-folder")
    if (mayLinkFiles) {
        symlinkSync(inRoot("pictures/Tovarin-x/own.png"), inRoot("other-disk/linked.png"))
        // The target doesn't exist, so a check that follows links would find no file, and writing
        // would create `new.png` in the other folder.
        symlinkSync(inRoot("pictures/Tovarin-x/new.png"), inRoot("other-disk/dangling.png"))
    }
    const outside = [
        "../Tovarin-x/own.png",
        "../new.png",
        "linked-folder/own.png",
        "linked-folder/new.png",
        ...(mayLinkFiles ? ["linked.png", "dangling.png"] : []),
        "",
        "..",
    ]
    // No particular message is expected, because the names fail at different steps. The empty name
    // has `pictures` as its parent and fails the folder check, while `..` names a directory, which
    // can't be written as a file.
    for (const name of outside) {
        expect(() => ask("save-screenshot", `${inRoot("pictures/Tovarin")}/${name}`, "aGVsbG8=")).toThrow()
    }
    // Confirms that the rejected calls had no effect: no `new.png` appeared in either folder, and
    // `own.png` keeps its content.
    expect(readdirSync(inRoot("pictures"))).toEqual(["Tovarin", "Tovarin-x"])
    expect(readdirSync(inRoot("pictures/Tovarin-x"))).toEqual(["own.png"])
    expect(readFileSync(inRoot("pictures/Tovarin-x/own.png"), "utf8")).toBe("own")
})

const names = ({ shaders }: ShaderList) => shaders.map(({ name }) => name)

test("copies the bundled shaders to the shader folder unless it already contains shaders", () => {
    const directory = inRoot("userData/mpvcore-shaders")
    // There are no bundled shaders yet, so this call creates the folder with just the readme. The
    // next scan still copies the shaders, because a readme doesn't count as one.
    expect(ask("get-anime4k-directory")).toEqual({ directory, shaders: [] })
    put("application/assets/shaders/Restore.glsl")
    put("application/assets/shaders/LICENSE")
    const list = ask<ShaderList>("scan-anime4k-directory", directory)
    expect(list).toEqual({ directory, shaders: [{ name: "Restore.glsl", path: join(directory, "Restore.glsl") }] })
    expect(readdirSync(directory)).toEqual(["README.txt", "Restore.glsl"])

    rmSync(join(directory, "Restore.glsl"))
    put("userData/mpvcore-shaders/own.hook")
    // A blank path means the default folder. `own.hook` is enough to prevent copying, so the
    // deleted `Restore.glsl` doesn't come back.
    expect(names(ask("scan-anime4k-directory", "  "))).toEqual(["own.hook"])
})

test("a scan finds shaders up to eight folders deep, skips links, and stops after 512 shaders", () => {
    put("shaders/b/Upper.GLSL")
    put("shaders/a.txt")
    // The folder `8` is at the deepest level that is searched. The folder `9` below it is not
    // entered.
    put("shaders/1/2/3/4/5/6/7/8/deep.hook")
    put("shaders/1/2/3/4/5/6/7/8/9/deeper.hook")
    linkFolder("shaders/b", "shaders/linked")
    if (mayLinkFiles) symlinkSync(inRoot("shaders/b/Upper.GLSL"), inRoot("shaders/link.glsl"))
    expect(names(ask("scan-anime4k-directory", ` ${inRoot("shaders")} `))).toEqual([
        "1/2/3/4/5/6/7/8/deep.hook",
        "b/Upper.GLSL",
    ])
    for (let index = 0; index < 600; index++) put(`many/${index}.glsl`)
    expect(names(ask("scan-anime4k-directory", inRoot("many")))).toHaveLength(512)
})

test("opens a folder in the file manager, or rejects with the system's error", async () => {
    expect(await ask("open-anime4k-directory")).toBe(true)
    expect(shell.openPath).toHaveBeenCalledWith(inRoot("userData/mpvcore-shaders"))
    vi.mocked(shell.openPath).mockResolvedValueOnce("No file manager")
    await expect(ask("open-anime4k-directory")).rejects.toThrow("No file manager")
    // This call and the next fail before they reach `openPath`, so they need no fake answer.
    await expect(ask("open-anime4k-directory", import.meta.filename)).rejects.toThrow(
        "Anime4K path must be a directory",
    )
    await expect(ask("open-anime4k-directory", inRoot("missing"))).rejects.toThrow("ENOENT")
})
