import { useAtom } from "jotai"
import type { LucideIcon } from "lucide-react"
import { SettingsCard } from "@/settings/settings-card"
import { Button } from "@/ui/feedback/button"
import { NumberInput } from "@/ui/fields/number-input"
import { useMangaReaderZoom } from "../navigation/use-manga-reader-zoom"
import { getDefaultPageFit, useMangaPageFit } from "../page-fit"
import { PAGE_FIT_ICONS, PAGE_STRETCH_ICONS, READING_MODE_ICONS } from "../reader-setting-icons"
import {
    MANGA_PAGE_FITS,
    MANGA_PAGE_STRETCHES,
    MANGA_READING_MODES,
    mangaDoublePageOffsetAtom,
    mangaOverflowPageContainerWidthAtom,
    mangaPageStretchAtom,
} from "../reader-settings"
import { useIsNarrowWindow } from "../reading-mode"
import { ReaderChoice } from "./reader-choice"
import { useReadingModeChoice } from "./reading-mode-choice"

/** Settings for the number and size of visible pages. */
export function PageLayoutSettings() {
    const { mode, shownMode, chooseMode } = useReadingModeChoice()
    const [offset, setOffset] = useAtom(mangaDoublePageOffsetAtom)
    const [fit, setFit] = useMangaPageFit()
    const [stretch, setStretch] = useAtom(mangaPageStretchAtom)
    const [overflowWidth, setOverflowWidth] = useAtom(mangaOverflowPageContainerWidthAtom)

    const canStretch = mode === "long-strip" && (fit === "larger" || fit === "contain")
    const defaultFit = getDefaultPageFit(mode, useIsNarrowWindow())
    // Undefined if another version of the client has stored a mode that this version doesn't have.
    const ModeIcon: LucideIcon | undefined = READING_MODE_ICONS[mode]
    return (
        <SettingsCard>
            <ReaderChoice
                label="Reading Mode"
                labels={MANGA_READING_MODES}
                icons={READING_MODE_ICONS}
                value={shownMode}
                onChoose={chooseMode}
            />
            {mode === "double-page" && (
                <NumberInput
                    label="Offset"
                    value={offset}
                    onValueChange={(pages) => setOffset(Math.floor(pages) || 0)}
                    formatOptions={{ maximumFractionDigits: 0 }}
                />
            )}
            <ReaderChoice
                label="Page Fit"
                labels={MANGA_PAGE_FITS}
                icons={PAGE_FIT_ICONS}
                value={fit}
                onChoose={setFit}
            />
            <ZoomSetting />
            {fit === "larger" && (
                <NumberInput
                    label="Page Container Width"
                    rightAddon="%"
                    min={0}
                    max={100}
                    disabled={mode === "double-page"}
                    value={overflowWidth}
                    onValueChange={(percent) => percent >= 0 && percent <= 100 && setOverflowWidth(percent)}
                />
            )}
            <ReaderChoice
                label="Page Stretch"
                help="'Stretch' forces all pages to have the same width as the container in 'Long Strip' mode."
                labels={MANGA_PAGE_STRETCHES}
                icons={PAGE_STRETCH_ICONS}
                value={stretch}
                onChoose={setStretch}
                disabled={!canStretch}
            />
            <Button
                intent="gray-subtle"
                size="sm"
                leftIcon={ModeIcon && <ModeIcon />}
                disabled={fit === defaultFit && stretch === "none"}
                onClick={() => {
                    setFit(undefined)
                    setStretch("none")
                }}
            >
                Reset defaults for {MANGA_READING_MODES[mode]}
            </Button>
        </SettingsCard>
    )
}

const MIN_ZOOM_PERCENT = 50
const MAX_ZOOM_PERCENT = 300

function ZoomSetting() {
    const { pageZoom, setZoom, resetZoom } = useMangaReaderZoom()
    return (
        <div className="flex items-end gap-2">
            <NumberInput
                label="Zoom"
                rightAddon="%"
                min={MIN_ZOOM_PERCENT}
                max={MAX_ZOOM_PERCENT}
                step={10}
                allowMouseWheel={false}
                value={Math.round(pageZoom * 100)}
                // Ignore numbers that are still being typed, such as the "1" of "150".
                onValueChange={(percent) =>
                    percent >= MIN_ZOOM_PERCENT && percent <= MAX_ZOOM_PERCENT && setZoom(percent / 100)
                }
            />
            <Button intent="gray-subtle" disabled={pageZoom === 1} onClick={resetZoom}>
                Reset
            </Button>
        </div>
    )
}
