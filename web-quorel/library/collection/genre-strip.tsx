import { type ComponentProps, useState } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { MediaGenreSelector } from "@/entry/media/media-genre-selector"
import type { StaticTabsItem } from "@/ui/navigation/static-tabs"

interface GenreStripProps extends Omit<ComponentProps<"div">, "onChange"> {
    genres: string[]
    chosen: string[] | null | undefined
    onChange: (chosen: string[]) => void
    /** Goes before the genres, and stays when there are none. */
    firstItem?: StaticTabsItem
}

/** Genres that can be pressed, any number of them. */
export function GenreStrip({ genres, chosen, onChange, firstItem, ...rest }: GenreStripProps) {
    const pressed = chosen ?? []
    // One that no anime is left with can still be taken away.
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
        // biome-ignore lint/a11y/noStaticElementInteractions: the buttons inside are what one uses
        <div
            {...rest}
            // In use, the strip stays as it is: fewer genres would bring another one under the pointer.
            onPointerEnter={({ pointerType }) => {
                if (pointerType === "mouse") setHeldNames(names)
            }}
            // A finger that only scrolls from here presses nothing.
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
