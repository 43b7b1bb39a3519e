import { useAtom } from "jotai"
import { useEffect } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { checkedStoredAtom, storedAtom } from "@/core/state/stored-atom"
import { isBoolean, readText } from "@/core/state/stored-values"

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

const mediastreamFilePathAtom = checkedStoredAtom("tov-mediastream-filepath", undefined, readText)

/** The file that the media stream page and the media links page are about. */
export function useMediastreamFilePath() {
    const [filePath, setFilePath] = useAtom(mediastreamFilePathAtom)
    return { filePath, setFilePath }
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
