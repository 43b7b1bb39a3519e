import {
    getDefaultExecutablePaths,
    getDefaultIinaSocket,
    getDefaultMpvSocket,
} from "@/core/state/default-program-paths"
import type { GettingStartedFormValues } from "@/core/state/settings-form"

/** What the first-run wizard suggests where it differs from the settings' own defaults. */
export function getWizardInitialValues(system: string | null | undefined): Partial<GettingStartedFormValues> {
    const { getDefaultVlcPath, getDefaultQBittorrentPath, getDefaultTransmissionPath } = getDefaultExecutablePaths()
    return {
        defaultPlayer: "mpv",
        mediaPlayerHost: "127.0.0.1",
        vlcPort: 8080,
        vlcPath: getDefaultVlcPath(system),
        mpcPort: 13579,
        mpcPath: "C:/Program Files/MPC-HC/mpc-hc64.exe",
        mpvSocket: getDefaultMpvSocket(system),
        iinaSocket: getDefaultIinaSocket(),
        qbittorrentHost: "127.0.0.1",
        qbittorrentPort: 8081,
        qbittorrentPath: getDefaultQBittorrentPath(system),
        transmissionHost: "127.0.0.1",
        transmissionPort: 9091,
        transmissionPath: getDefaultTransmissionPath(system),
        enableTorrentStreaming: true,
        enableAdultContent: true,
        enableWatchContinuity: true,
    }
}
