import {
    existsSync,
    linkSync,
    mkdirSync,
    readdirSync,
    readFileSync,
    renameSync,
    rmSync,
    watch,
    writeFileSync,
} from "node:fs"
import { join } from "node:path"

export interface Launch {
    argv: string[]
    workingDirectory: string
}

/**
 * Returns false if another instance already uses this user-data folder, and notifies that instance of this launch.
 * Otherwise, the folder stays locked until this process exits, and `onLaterLaunch` is called for later launches.
 */
export function acquireInstanceLock(
    userDataFolder: string,
    launch: Launch,
    onLaterLaunch: (launch: Launch) => void,
): boolean {
    const lock = join(userDataFolder, "instance")
    const inbox = join(userDataFolder, "launches")
    mkdirSync(inbox, { recursive: true })
    if (!takeLock(lock)) {
        leaveLaunch(inbox, launch)
        return false
    }
    readLaunches(inbox, onLaterLaunch)
    process.on("exit", () => rmSync(lock, { force: true }))
    return true
}

function takeLock(lock: string): boolean {
    const own = `${lock}-${process.pid}`
    writeFileSync(own, identifyProcess(process.pid) ?? "")
    try {
        // A hard link appears together with its content, so other processes never read an incomplete lock.
        linkSync(own, lock)
        return true
    } catch (error) {
        if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error
    } finally {
        rmSync(own)
    }
    const holder = readFileSync(lock, "utf8")
    if (identifyProcess(Number.parseInt(holder, 10)) === holder) return false
    rmSync(lock, { force: true })
    return takeLock(lock)
}

/**
 * Returns the process's ID, on Linux together with its start time, so that it can't be confused with a later process
 * that has the same ID. Undefined if the process isn't running.
 */
function identifyProcess(pid: number): string | undefined {
    try {
        if (process.platform !== "linux") return process.kill(pid, 0) ? `${pid}` : undefined
        const fieldsAfterName = readFileSync(`/proc/${pid}/stat`, "utf8")
            .replace(/^.*\) /s, "")
            .split(" ")
        return `${pid} ${fieldsAfterName[19]}`
    } catch {
        return undefined
    }
}

function leaveLaunch(inbox: string, launch: Launch) {
    const file = join(inbox, `${Date.now()}-${process.pid}`)
    writeFileSync(file, JSON.stringify(launch))
    renameSync(file, `${file}.json`)
}

function readLaunches(inbox: string, onLaunch: (launch: Launch) => void) {
    for (const leftover of readdirSync(inbox)) rmSync(join(inbox, leftover))
    watch(inbox, (_event, name) => {
        const file = join(inbox, name ?? "")
        if (!file.endsWith(".json") || !existsSync(file)) return
        const launch: Launch = JSON.parse(readFileSync(file, "utf8"))
        rmSync(file)
        onLaunch(launch)
    }).unref()
}
