/*
 * Picks the existing player and application logs, streams each through an anonymizer into a
 * temporary folder, zips the copies and shows the archive in the file manager. The original logs
 * are only read: `toAnonymizedLogs` returns a list that points to the copies, and `writeArchive`
 * gets just that list. If a step fails, the draft is removed, and the working folder is deleted in
 * either case.
 */
import { createReadStream, createWriteStream, existsSync, statSync } from "node:fs"
import { mkdir, mkdtemp, rm } from "node:fs/promises"
import { basename, join } from "node:path"
import type { Readable } from "node:stream"
import { pipeline } from "node:stream/promises"
import { app, shell } from "electron"
import { ZipFile } from "yazl"
import { mainLog } from "../log"
import { renameWithRetry } from "../rename-with-retry"
import { getLiteralLogRedactions } from "./literal-redactions"
import { MpvCoreLogAnonymizer } from "./log-anonymizer"
import { getPlayerLogPaths } from "./player-logging"
import { uniqueFileName } from "./unique-file-name"

interface LogFile {
    path: string
    /** File name in the archive. */
    name: string
}

/**
 * Exports the anonymized logs of the native player and of the application to an archive that users can attach to a bug
 * report. Returns the archive's path.
 */
export async function exportMpvCoreLogs(): Promise<string> {
    // Runs before any folder is created, so an export without usable logs leaves nothing behind.
    const logs = findLogs()
    // In UTC: `T07:08:09.123Z` becomes `_07-08-09`. Windows doesn't allow colons in file names.
    const time = new Date().toISOString().slice(0, 19).replace("T", "_").replaceAll(":", "-")
    const folder = join(app.getPath("downloads"), "Tovarin")
    const archive = join(folder, `mpv-vorta-logs_${time}.zip`)
    // Use a temporary name until the archive is complete, because another export in the same second has the same final
    // name.
    const draft = join(folder, uniqueFileName("mpv-vorta-logs", ".part"))
    const workingFolder = await mkdtemp(join(app.getPath("temp"), "tovarin-mpvcore-logs-"))
    try {
        await mkdir(folder, { recursive: true })
        await writeArchive(draft, await toAnonymizedLogs(logs, workingFolder))
        renameWithRetry(draft, archive)
    } catch (error) {
        await rm(draft, { force: true })
        throw error
    } finally {
        await rm(workingFolder, { recursive: true, force: true })
    }
    shell.showItemInFolder(archive)
    return archive
}

function findLogs(): LogFile[] {
    const { mpvLogFile, nativeLogFile } = getPlayerLogPaths()
    const playerLogs = [
        { path: mpvLogFile, name: "mpv-vorta-libmpv.log" },
        { path: nativeLogFile, name: "mpv-vorta-native.log" },
    ].filter(({ path }) => existsSync(path))
    if (!playerLogs.length) throw new Error("No MpvCore logs found. Enable logging and start playback first.")
    // One log with content is enough. The application's own log is added after both checks, so it
    // can't make up for missing player logs.
    if (playerLogs.every(isEmpty)) {
        throw new Error("The log files are empty. Please reproduce the issue before exporting them.")
    }
    const ownLog = { path: mainLog.transports.file.getFile().path, name: "tovarin-quorel.log" }
    return existsSync(ownLog.path) ? [...playerLogs, ownLog] : playerLogs
}

/**
 * A file that disappears after the `existsSync` check counts as empty instead of throwing.
 */
const isEmpty = ({ path }: LogFile) => !statSync(path, { throwIfNoEntry: false })?.size

export async function toAnonymizedLogs(files: LogFile[], directory: string): Promise<LogFile[]> {
    const literalRules = getLiteralLogRedactions()
    const anonymized: LogFile[] = []
    for (const { path, name } of files) {
        const copy = join(directory, basename(name))
        // Decoding as UTF-8 keeps a character whole if its bytes are split between two chunks.
        await pipeline(createReadStream(path, "utf8"), new MpvCoreLogAnonymizer(literalRules), createWriteStream(copy))
        anonymized.push({ path: copy, name })
    }
    return anonymized
}

async function writeArchive(path: string, files: LogFile[]) {
    const zip = new ZipFile()
    const content = zip.outputStream as Readable
    // `yazl` reports an unreadable file on the `ZipFile`, not on its output stream. Destroying the
    // stream makes the pipeline below reject instead of waiting for more data.
    zip.on("error", (error) => content.destroy(error))
    for (const file of files) zip.addFile(file.path, file.name, { compressionLevel: 9 })
    zip.end()
    await pipeline(content, createWriteStream(path))
}
