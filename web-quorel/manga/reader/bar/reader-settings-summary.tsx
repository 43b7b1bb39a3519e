import { useAtomValue } from "jotai"
import { Button } from "@/ui/feedback/button"
import { Popover } from "@/ui/overlays/popover"
import { useCurrentMangaChapter } from "../current-chapter"
import { useMangaPageFit } from "../page-fit"
import {
    PAGE_FIT_ICONS,
    PAGE_STRETCH_ICONS,
    READING_DIRECTION_ICONS,
    READING_MODE_ICONS,
} from "../reader-setting-icons"
import {
    MANGA_PAGE_FITS,
    MANGA_PAGE_STRETCHES,
    MANGA_READING_DIRECTIONS,
    MANGA_READING_MODES,
    mangaPageStretchAtom,
    mangaReadingDirectionAtom,
} from "../reader-settings"
import { mangaReaderZoomAtom } from "../reader-view-state"
import { useMangaReadingMode } from "../reading-mode"

/** Shows the current reading settings as icons, with details in a popover. */
export function ReaderSettingsSummary() {
    const chapter = useCurrentMangaChapter()
    const [mode] = useMangaReadingMode()
    const [fit] = useMangaPageFit()
    const stretch = useAtomValue(mangaPageStretchAtom)
    const direction = useAtomValue(mangaReadingDirectionAtom)
    const zoom = useAtomValue(mangaReaderZoomAtom)
    const isStretched = stretch !== "none"
    const hasDirection = mode !== "long-strip"

    const icons = [
        READING_MODE_ICONS[mode],
        PAGE_FIT_ICONS[fit],
        isStretched && PAGE_STRETCH_ICONS[stretch],
        hasDirection && READING_DIRECTION_ICONS[direction],
    ]
    const lines = [
        ["m", MANGA_READING_MODES[mode]],
        ["f", MANGA_PAGE_FITS[fit]],
        ["z", `${Math.round(zoom * 100)}%`],
        ...(isStretched ? [["s", MANGA_PAGE_STRETCHES[stretch]]] : []),
        ...(hasDirection ? [["d", MANGA_READING_DIRECTIONS[direction]]] : []),
    ]
    return (
        <Popover
            className="w-52 text-sm"
            trigger={
                <Button
                    aria-label="Reading settings at a glance"
                    intent="gray-basic"
                    size="sm"
                    className="hidden text-muted lg:flex"
                >
                    <span className="flex gap-3">
                        {icons.map((Icon) => Icon && <Icon key={Icon.displayName} aria-hidden="true" />)}
                    </span>
                </Button>
            }
        >
            <p className="mb-2 truncate text-muted">{chapter?.provider}</p>
            <dl className="grid grid-cols-[auto_1fr] gap-x-3 gap-y-1">
                {lines.map(([key, label]) => (
                    <div key={key} className="contents">
                        <dt className="text-muted">{key}:</dt>
                        <dd>{label}</dd>
                    </div>
                ))}
            </dl>
        </Popover>
    )
}
