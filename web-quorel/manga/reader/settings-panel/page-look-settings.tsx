import { useAtom } from "jotai"
import { SettingsCard } from "@/settings/settings-card"
import { Switch } from "@/ui/fields/switch"
import { READING_DIRECTION_ICONS } from "../reader-setting-icons"
import {
    MANGA_READING_DIRECTIONS,
    mangaPageGapAtom,
    mangaPageGapShadowAtom,
    mangaReaderProgressBarAtom,
    mangaReadingDirectionAtom,
} from "../reader-settings"
import { useMangaReadingMode } from "../reading-mode"
import { ReaderChoice } from "./reader-choice"

export function PageLookSettings() {
    const [mode] = useMangaReadingMode()
    const [hasGap, setGap] = useAtom(mangaPageGapAtom)
    const [hasShadow, setShadow] = useAtom(mangaPageGapShadowAtom)
    const [direction, setDirection] = useAtom(mangaReadingDirectionAtom)
    const [hasProgressBar, setProgressBar] = useAtom(mangaReaderProgressBarAtom)
    return (
        <SettingsCard>
            <Switch side="right" label="Page Gap" value={hasGap} onValueChange={setGap} />
            <Switch
                side="right"
                label="Page Gap Shadow"
                disabled={!hasGap}
                value={hasShadow}
                onValueChange={setShadow}
            />
            <ReaderChoice
                label="Reading Direction"
                labels={MANGA_READING_DIRECTIONS}
                icons={READING_DIRECTION_ICONS}
                value={direction}
                onChoose={setDirection}
                disabled={mode === "long-strip"}
            />
            <Switch side="right" label="Progress Bar" value={hasProgressBar} onValueChange={setProgressBar} />
        </SettingsCard>
    )
}
