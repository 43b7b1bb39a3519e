import { atom, useAtom } from "jotai"
import { useEffect } from "react"
import { createCheckedStorage } from "@/core/state/checked-storage"
import { useServerStatus } from "@/core/state/server-status"
import { checkedStoredAtom, storedAtom } from "@/core/state/stored-atom"
import { isBoolean, isText, pickMembers } from "@/core/state/stored-values"

/** "nativePlayer": videos play in the built-in player. "default": the other playback settings decide how they open. */
export type ElectronPlaybackMethod = "nativePlayer" | "default"

/**
 * "externalPlayerLink": videos open in an external player on this device. Ignored while the built-in player is turned
 * on, except for files from a Covena host.
 */
export type MediaPlayback = "default" | "externalPlayerLink"

const electronPlaybackMethodAtom = storedAtom<ElectronPlaybackMethod>(
    "tov-playback-electron-playback-method",
    "nativePlayer",
)
const downloadedMediaPlaybackAtom = storedAtom<MediaPlayback>("tov-playback-downloaded-media", "default")
const torrentStreamingPlaybackAtom = storedAtom<MediaPlayback>("tov-playback-torrentstream", "default")

export function useDevicePlaybackSettings() {
    const [electronPlaybackMethod, setElectronPlaybackMethod] = useAtom(electronPlaybackMethodAtom)
    const [downloadedMediaPlayback, setDownloadedMediaPlayback] = useAtom(downloadedMediaPlaybackAtom)
    const [torrentStreamingPlayback, setTorrentStreamingPlayback] = useAtom(torrentStreamingPlaybackAtom)
    return {
        electronPlaybackMethod,
        setElectronPlaybackMethod,
        downloadedMediaPlayback,
        setDownloadedMediaPlayback,
        torrentStreamingPlayback,
        setTorrentStreamingPlayback,
    }
}

const FILE_PATHS_KEY = "tov-mediastream-filepaths"
type FilePaths = Record<string, string | undefined>
const filePathsStorage = createCheckedStorage<FilePaths>({}, (stored) => pickMembers(stored, isText))

const ownFilePathsAtom = atom(filePathsStorage.getItem(FILE_PATHS_KEY))
/**
 * Paths of the selected files, keyed by media ID. Files that are selected in another tab apply here only after a
 * reload.
 */
const mediastreamFilePathsAtom = atom(
    (get) => get(ownFilePathsAtom),
    (get, set, chosen: FilePaths) => {
        set(ownFilePathsAtom, { ...get(ownFilePathsAtom), ...chosen })
        filePathsStorage.setItem(FILE_PATHS_KEY, { ...filePathsStorage.getItem(FILE_PATHS_KEY), ...chosen })
    },
)

/** Returns the file that the media stream page or the media links page plays for an anime. */
export function useMediastreamFilePath(mediaId?: number | string | null) {
    const [paths, choosePath] = useAtom(mediastreamFilePathsAtom)
    return {
        filePath: paths[mediaId ?? ""],
        setFilePath: (path: string | undefined, id = mediaId) => choosePath({ [id ?? ""]: path }),
    }
}

const activeOnDeviceAtom = checkedStoredAtom("tov-mediastream-active-on-device", null, (stored) =>
    isBoolean(stored) ? stored : null,
)

/**
 * Returns the device setting that selects the media stream page for library files, and a function to change it. The
 * default is true, except on desktops.
 */
export function useMediastreamActiveOnDevice() {
    const [activeOnDevice, setActiveOnDevice] = useAtom(activeOnDeviceAtom)
    const status = useServerStatus()
    const device = status?.clientDevice

    useEffect(() => {
        if (status && activeOnDevice === null) setActiveOnDevice(device !== "desktop")
    }, [status, device, activeOnDevice, setActiveOnDevice])

    return { activeOnDevice, setActiveOnDevice }
}
