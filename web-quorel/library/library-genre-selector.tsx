import equal from "fast-deep-equal"
import { useAtom, useSetAtom } from "jotai"
import { useEffect } from "react"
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
    const names = [...new Set([...genres, ...chosen])]
    if (names.length === 0) return null

    return (
        <div data-library-genre-selector-container className="pb-section">
            <MediaGenreSelector
                className="-mr-gutter -ml-3 md:mr-0"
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
