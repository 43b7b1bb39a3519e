/*
 * Answers the client's status request and the smaller server operations around it, such as the
 * home layout, logs and memory figures. `readStatus` builds a new object per call from the start
 * options, the connected client and the settings that other modules keep in the server state.
 * Functions such as `account` and `homeLayout` give an initial value and also act as the key for
 * `state.get`, so readers and writers must pass the same function to share a value.
 */
import type { HomeItem } from "@/core/records/home-item"
import type { ServerStatus, ServerUser } from "@/core/records/server-status"
import { JSON_TYPE } from "../json"
import { PICTURES_ADDRESS } from "../library/pictures"
import { type Call, FileReply, type Operations } from "../operation"
import type { ServerState } from "../server-state"
import { announcements } from "./announcements"
import { offlineMode } from "./offline-sync"
import { deleteLogs, latestLog, serverLogs } from "./server-logs"
import { serverSettings, userNameOf } from "./stored-settings"
import { debridSettings, mediastreamSettings, torrentstreamSettings } from "./streaming-settings"
import { themeSettings } from "./theme"

/** Members of the status that a test has set. They override the server's own values. */
export const statusChanges = (): ServerStatus => ({})

/** Whether the user is logged in to AniList. The user's lists are the same after a logout. */
export const account = () => ({ isLoggedIn: true })

/**
 * The offset of 2 applies to the picture only. The first application has number 0, so its user is
 * "Tomoko" with `faces/2.webp`, while guest 1 is "Ren" with `faces/3.webp`.
 */
function anilistUser({ guestNumber }: ServerState): ServerUser {
    const portrait = `${PICTURES_ADDRESS}faces/${guestNumber + 2}.webp`
    return {
        viewer: { name: userNameOf(guestNumber), avatar: { large: portrait, medium: portrait } },
        isSimulated: false,
    }
}
/**
 * Reported while `account` says that nobody is logged in. It has no avatar.
 */
const LOCAL_USER: ServerUser = { viewer: { name: "User" }, isSimulated: true }

/**
 * Keys are Node's platform names. A platform that isn't listed here, such as `freebsd`, is
 * reported as "linux" by `readStatus`.
 */
const OPERATING_SYSTEMS: Partial<Record<NodeJS.Platform, string>> = { win32: "windows", darwin: "darwin" }

/**
 * The changes of a test are spread last, so they win. The spread is shallow: a changed `settings`
 * replaces the whole group instead of being merged into it. Of the password in the options, only
 * its presence is reported.
 */
export function readStatus({ state, client }: Pick<Call, "state" | "client">): ServerStatus {
    return {
        serverReady: true,
        serverHasPassword: Boolean(state.options.password),
        isOffline: state.get(offlineMode).isOffline,
        updating: false,
        version: "3.1.0",
        versionName: "Lantern",
        os: OPERATING_SYSTEMS[process.platform] ?? "linux",
        dataDir: state.options.dataFolder,
        isDesktopSidecar: state.options.isDesktopSidecar,
        clientDevice: "desktop",
        clientPlatform: client.platform,
        clientUserAgent: client.userAgent,
        showChangelogTour: "",
        user: state.get(account).isLoggedIn ? anilistUser(state) : LOCAL_USER,
        settings: state.get(serverSettings),
        debridSettings: state.get(debridSettings),
        torrentstreamSettings: state.get(torrentstreamSettings),
        mediastreamSettings: state.get(mediastreamSettings),
        themeSettings: state.get(themeSettings),
        featureFlags: { builtinTorrentClient: true, dummyDebrid: true },
        disabledFeatures: [],
        ...state.get(statusChanges),
    }
}

/** The user's layout of the home screen. Null until one is saved. */
const homeLayout = () => ({ items: null as HomeItem[] | null })

const PROFILE = new FileReply("A profile of the stand-in server, which has none.\n")

export const statusOperations: Operations<"STATUS"> = {
    GetStatus: readStatus,
    // Send the JSON unchanged, because `writeRecord` would replace an empty layout with null, which means that no
    // layout is saved.
    GetHomeItems: ({ state }) => new FileReply(JSON.stringify({ data: state.get(homeLayout).items }), JSON_TYPE),
    // Writes into the stored object, which `GetHomeItems` reads later. An empty list is stored as
    // such and stays distinct from the initial null.
    UpdateHomeItems: ({ state }, layout: { items: HomeItem[] }) => Object.assign(state.get(homeLayout), layout),
    GetAnnouncements: ({ state }) => state.get(announcements).served,
    // `keys()` returns an iterator, which JSON would write as an empty object, hence the array.
    GetLogFilenames: ({ state }) => [...state.get(serverLogs).keys()],
    GetLatestLogContent: ({ state }) => latestLog(state),
    DeleteLogs: ({ state }, { filenames }: { filenames: string[] }) => deleteLogs(state, filenames),
    GetMemoryStats() {
        const { heapUsed, heapTotal, rss } = process.memoryUsage()
        // Simulates a running total by adding 2 MB per second of uptime. With 50,000,000 bytes in
        // use after 60 seconds, the result is 170,000,000. The uptime has fractions, so the sum is
        // rounded.
        const totalAlloc = Math.round(heapUsed + process.uptime() * 2_000_000)
        return { heapAlloc: heapUsed, heapInuse: heapTotal, heapSys: rss, totalAlloc, numGoroutine: 42, numGC: 17 }
    },
    GetMemoryProfile: () => PROFILE,
    GetGoRoutineProfile: () => PROFILE,
    GetCPUProfile: () => PROFILE,
    ForceGC() {},
}
