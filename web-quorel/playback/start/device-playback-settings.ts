import { atom, useAtom } from "jotai"
import { useEffect } from "react"
import { createCheckedStorage } from "@/core/state/checked-storage"
import { useServerStatus } from "@/core/state/server-status"
import { checkedStoredAtom, storedAtom } from "@/core/state/stored-atom"
import { isBoolean, isText, pickMembers } from "@/core/state/stored-values"

/** "nativePlayer": the client plays everything itself. "default": the other settings decide. */
export type ElectronPlaybackMethod = "nativePlayer" | "default"

/** Where the client doesn't play by itself, the device's own application may, through a link. */
export type MediaPlayback = "default" | "externalPlayerLink"

const electronPlaybackMethodAtom = storedAtom<ElectronPlaybackMethod>(
    "tov-playback-electron-playback-method",
    "nativePlayer",
)
const downloadedMediaPlaybackAtom = storedAtom<MediaPlayback>("tov-playback-downloaded-media", "default")
const torrentStreamingPlaybackAtom = storedAtom<MediaPlayback>("tov-playback-torrentstream", "default")

/** How this device plays. */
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
/** By anime. What other tabs choose changes nothing here, and stays stored beside what is chosen here. */
const mediastreamFilePathsAtom = atom(
    (get) => get(ownFilePathsAtom),
    (get, set, chosen: FilePaths) => {
        set(ownFilePathsAtom, { ...get(ownFilePathsAtom), ...chosen })
        filePathsStorage.setItem(FILE_PATHS_KEY, { ...filePathsStorage.getItem(FILE_PATHS_KEY), ...chosen })
    },
)

/** The file of an anime that the media stream page and the media links page are about. */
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

/** Whether files play through the media stream page here. Until the user decides, they do anywhere but on a desktop. */
export function useMediastreamActiveOnDevice() {
    const [activeOnDevice, setActiveOnDevice] = useAtom(activeOnDeviceAtom)
    const status = useServerStatus()
    const device = status?.clientDevice

    useEffect(() => {
        if (status && activeOnDevice === null) setActiveOnDevice(device !== "desktop")
    }, [status, device, activeOnDevice, setActiveOnDevice])

    return { activeOnDevice, setActiveOnDevice }
}
