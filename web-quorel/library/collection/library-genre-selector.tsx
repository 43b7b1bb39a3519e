import equal from "fast-deep-equal"
import { useAtom, useSetAtom } from "jotai"
import { useEffect, useState } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { MediaGenreSelector } from "@/entry/media/media-genre-selector"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { libraryCollectionFilterAtom, libraryCollectionFilterInputAtom } from "./library-collection-filter"

const APPLIED_AFTER = 200

/** Narrows the library to the genres that are pressed. */
export function LibraryGenreSelector({ genres }: { genres: string[] }) {
    const [input, setInput] = useAtom(libraryCollectionFilterInputAtom)
    const setFilter = useSetAtom(libraryCollectionFilterAtom)
    const settledInput = useDebounce(input, APPLIED_AFTER)

    useEffect(() => {
        setFilter((applied) => {
            // The list's own menu decides on this one.
            const next = { ...settledInput, continueWatchingOnly: applied.continueWatchingOnly }
            return equal(applied, next) ? applied : next
        })
    }, [settledInput, setFilter])

    const chosen = input.genre ?? []
    // One that no anime is left with can still be taken away.
    const remaining = [...new Set([...genres, ...chosen])]
    const [heldNames, setHeldNames] = useState<string[]>()
    const names = heldNames ?? remaining
    const { libraryScreenCustomBackgroundImage } = useThemeSettings()
    if (names.length === 0) return null

    return (
        // biome-ignore lint/a11y/noStaticElementInteractions: the buttons inside are what one uses
        <div
            data-library-genre-selector-container
            className="pb-section"
            // In use, the strip stays as it is: fewer genres would bring another one under the pointer.
            onPointerEnter={() => setHeldNames(names)}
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
                items={names.map((name) => {
                    const isCurrent = chosen.includes(name)
                    return {
                        name,
                        isCurrent,
                        onClick: () =>
                            setInput({
                                ...input,
                                genre: isCurrent ? chosen.filter((other) => other !== name) : [...chosen, name],
                            }),
                    }
                })}
            />
        </div>
    )
}
