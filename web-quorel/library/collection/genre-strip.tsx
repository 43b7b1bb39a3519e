import { type ComponentProps, useState } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { MediaGenreSelector } from "@/entry/media/media-genre-selector"
import type { StaticTabsItem } from "@/ui/navigation/static-tabs"

interface GenreStripProps extends Omit<ComponentProps<"div">, "onChange"> {
    genres: string[]
    chosen: string[] | null | undefined
    onChange: (chosen: string[]) => void
    /** Shown before the genres, even if there are no genres. */
    firstItem?: StaticTabsItem
}

/** Genre buttons. Any number of them can be selected. */
export function GenreStrip({ genres, chosen, onChange, firstItem, ...rest }: GenreStripProps) {
    const pressed = chosen ?? []
    // Keep selected genres that are no longer in `genres`, so that the user can deselect them.
    const remaining = [...new Set([...genres, ...pressed])]
    const [heldNames, setHeldNames] = useState<string[]>()
    const names = heldNames ?? remaining
    const { libraryScreenCustomBackgroundImage } = useThemeSettings()
    if (names.length === 0 && !firstItem) return null

    const items = names.map((name) => {
        const isCurrent = pressed.includes(name)
        return {
            name,
            isCurrent,
            onClick: () => onChange(isCurrent ? pressed.filter((other) => other !== name) : [...pressed, name]),
        }
    })
    return (
        // biome-ignore lint/a11y/noStaticElementInteractions: only observes events of the buttons inside
        <div
            {...rest}
            // Keep the list of genres unchanged while the mouse is over it. Otherwise, a click could move another genre
            // under the pointer.
            onPointerEnter={({ pointerType }) => {
                if (pointerType === "mouse") setHeldNames(names)
            }}
            // On touchscreens, only a tap keeps the list unchanged, because other touches may scroll it.
            onClickCapture={() => setHeldNames(names)}
            onPointerLeave={({ pointerType }) => {
                if (pointerType === "mouse") setHeldNames(undefined)
            }}
            onBlur={({ currentTarget, relatedTarget }) => {
                if (!currentTarget.contains(relatedTarget)) setHeldNames(undefined)
            }}
        >
            <MediaGenreSelector
                className="-mr-gutter -ml-3 md:mr-0"
                chevronOverlayClass={libraryScreenCustomBackgroundImage ? "on-picture rounded-xl bg-none" : undefined}
                items={firstItem ? [firstItem, ...items] : items}
            />
        </div>
    )
}
