import { useAtomValue } from "jotai"
import { mpvCoreStateAtom } from "@/core/state/mpv-core"
import { PlayerDrawer } from "@/player/interface/drawer/player-drawer"
import { VideoCoreScreenshotFolderModal } from "@/player/interface/screenshots/screenshot-folder-modal"
import { PanelsInPlayer } from "@/player/interface/video-core"
import { describeSavedScreenshot } from "./describe-saved"
import { MpvCoreVideo } from "./mpv-core-video"
import { MpvCorePreferencesModal } from "./places"
import { useNativePlayback } from "./use-native-playback"

export function MpvCoreView() {
    const playback = useNativePlayback()
    const { active } = useAtomValue(mpvCoreStateAtom)
    return (
        <>
            <PanelsInPlayer>
                <MpvCorePreferencesModal />
                <VideoCoreScreenshotFolderModal describeSavedScreenshot={describeSavedScreenshot} />
            </PanelsInPlayer>
            <PlayerDrawer isOpen={active} onTerminate={() => playback.dismiss()}>
                <PanelsInPlayer>
                    <MpvCoreVideo />
                </PanelsInPlayer>
            </PlayerDrawer>
        </>
    )
}
