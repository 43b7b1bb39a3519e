import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { basename, dirname, join } from "node:path"
import { inflateRawSync } from "node:zlib"
import { shell } from "electron"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { mainLog } from "../log"
import { exportMpvCoreLogs } from "./log-export"

const { place } = vi.hoisted(() => ({ place: { root: "" } }))
vi.mock("electron", () => ({
    app: { getPath: (folder: string) => (folder === "downloads" ? `${place.root}/downloads` : place.root) },
    shell: { showItemInFolder: vi.fn() },
}))

const put = (name: string, content: string) => writeFileSync(join(place.root, name), content)

beforeEach(() => {
    place.root = mkdtempSync(join(tmpdir(), "quorel-log-export-"))
    for (const name of ["MPV_VORTA_MPV_LOG_FILE", "MPV_VORTA_NATIVE_LOG_FILE"]) vi.stubEnv(name, undefined)
    mainLog.transports.file.resolvePathFn = () => join(place.root, "main.log")
})
afterEach(() => {
    vi.unstubAllEnvs()
    vi.useRealTimers()
    rmSync(place.root, { recursive: true })
})

/** Returns the content of each file in a ZIP archive, by file name. */
function readArchive(path: string): Record<string, string> {
    const archive = readFileSync(path)
    const files: Record<string, string> = {}
    let entry = archive.readUInt32LE(archive.length - 6)
    while (archive.readUInt32LE(entry) === 0x02014b50) {
        const [size, nameLength] = [archive.readUInt32LE(entry + 20), archive.readUInt16LE(entry + 28)]
        const local = archive.readUInt32LE(entry + 42)
        const content = local + 30 + archive.readUInt16LE(local + 26) + archive.readUInt16LE(local + 28)
        const name = archive.toString("utf8", entry + 46, entry + 46 + nameLength)
        files[name] = inflateRawSync(archive.subarray(content, content + size)).toString()
        entry += 46 + nameLength + archive.readUInt16LE(entry + 30) + archive.readUInt16LE(entry + 32)
    }
    return files
}

test("exports the logs to one archive without secrets, and leaves no other files behind", async () => {
    vi.useFakeTimers({ now: Date.UTC(2026, 0, 31, 14, 5, 9), toFake: ["Date"] })
    put("mpv-vorta-libmpv.log", "opening http://127.0.0.1/stream?token=s3cret\n".repeat(10_000))
    put("mpv-vorta-native.log", "")
    put("main.log", "authorization: Bearer s3cret")
    // Two exports in the same second have the same file name.
    const [path, other] = await Promise.all([exportMpvCoreLogs(), exportMpvCoreLogs()])
    expect([path, other]).toEqual(
        Array(2).fill(join(place.root, "downloads/Tovarin/mpv-vorta-logs_2026-01-31_14-05-09.zip")),
    )
    expect(Object.entries(readArchive(path))).toEqual([
        ["mpv-vorta-libmpv.log", "opening http://127.0.0.1/stream?token=<REDACTED>\n".repeat(10_000)],
        ["mpv-vorta-native.log", ""],
        ["tovarin-quorel.log", "authorization: <REDACTED>"],
    ])
    expect(readdirSync(dirname(path))).toEqual([basename(path)])
    expect(readdirSync(place.root).filter((name) => !name.endsWith(".log"))).toEqual(["downloads"])
    expect(shell.showItemInFolder).toHaveBeenCalledWith(path)
})

test("without logs from the player, the error explains what to do", async () => {
    put("main.log", "started")
    await expect(exportMpvCoreLogs()).rejects.toThrow("No MpvCore logs found. Enable logging and start playback first.")
    for (const name of ["mpv-vorta-libmpv.log", "mpv-vorta-native.log"]) put(name, "")
    await expect(exportMpvCoreLogs()).rejects.toThrow(
        "The log files are empty. Please reproduce the issue before exporting them.",
    )
})

test("a failed export leaves no files behind", async () => {
    put("mpv-vorta-libmpv.log", "text")
    mkdirSync(join(place.root, "mpv-vorta-native.log"))
    await expect(exportMpvCoreLogs()).rejects.toThrow("EISDIR")
    expect(readdirSync(join(place.root, "downloads/Tovarin"))).toEqual([])
    expect(readdirSync(place.root).filter((name) => !name.endsWith(".log"))).toEqual(["downloads"])
})
