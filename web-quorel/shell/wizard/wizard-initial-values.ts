import { SERVER_SETTINGS } from "@/core/records/server-settings"
import {
    getDefaultExecutablePaths,
    getDefaultIinaSocket,
    getDefaultMpvSocket,
} from "@/core/state/default-program-paths"
import type { GettingStartedFormValues } from "@/core/state/settings-form"

/** Returns the values that the wizard suggests. Its other fields start with the settings' defaults. */
export function getWizardInitialValues(system: string | null | undefined): Partial<GettingStartedFormValues> {
    const { mediaPlayer, torrent } = SERVER_SETTINGS
    const { getDefaultVlcPath, getDefaultQBittorrentPath, getDefaultTransmissionPath } = getDefaultExecutablePaths()
    return {
        defaultPlayer: mediaPlayer.defaultPlayer.required,
        mediaPlayerHost: mediaPlayer.host.required,
        vlcPort: mediaPlayer.vlcPort.required,
        vlcPath: getDefaultVlcPath(system),
        mpcPort: mediaPlayer.mpcPort.required,
        mpcPath: "C:/Program Files/MPC-HC/mpc-hc64.exe",
        mpvSocket: getDefaultMpvSocket(system),
        iinaSocket: getDefaultIinaSocket(),
        qbittorrentHost: "127.0.0.1",
        qbittorrentPort: torrent.qbittorrentPort.required,
        qbittorrentPath: getDefaultQBittorrentPath(system),
        transmissionHost: "127.0.0.1",
        transmissionPort: 9091,
        transmissionPath: getDefaultTransmissionPath(system),
        enableTorrentStreaming: true,
        enableAdultContent: true,
        enableWatchContinuity: true,
    }
}
