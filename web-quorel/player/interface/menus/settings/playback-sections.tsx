import { useAtom } from "jotai"
import { PlayCircle, SkipForward, StepForward, Volume2 } from "lucide-react"
import {
    videoCoreAutoNextAtom,
    videoCoreAutoPlayAtom,
    videoCoreAutoSkipAtom,
    videoCoreVolumeBoostAtom,
} from "@/core/state/video-core-settings"
import { formatVolumeBoostLabel, VOLUME_BOOST_OPTIONS } from "../../../logic/volume-boost"
import { VideoCoreMenuOption } from "../menu-option"
import { VideoCoreMenuSelectOptions } from "../menu-select-options"
import { MenuNote } from "./menu-heading"
import { OnOffSection } from "./on-off-section"

/** Menu rows for preferences that VideoCore and MpvCore share. */
export function PlaybackSections() {
    const [volumeBoost, setVolumeBoost] = useAtom(videoCoreVolumeBoostAtom)
    return (
        <>
            <VideoCoreMenuOption title="Volume Boost" icon={Volume2} value={formatVolumeBoostLabel(volumeBoost)}>
                <VideoCoreMenuSelectOptions
                    options={VOLUME_BOOST_OPTIONS}
                    value={volumeBoost}
                    onValueChange={setVolumeBoost}
                />
                <MenuNote>Shift + Up/Down to adjust</MenuNote>
            </VideoCoreMenuOption>
            <OnOffSection title="Auto Play" icon={PlayCircle} preferenceAtom={videoCoreAutoPlayAtom} />
            <OnOffSection title="Auto Next" icon={StepForward} preferenceAtom={videoCoreAutoNextAtom} />
            <OnOffSection title="Skip OP/ED" icon={SkipForward} preferenceAtom={videoCoreAutoSkipAtom} />
        </>
    )
}
