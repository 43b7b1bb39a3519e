import equal from "fast-deep-equal"
import { useAtom, useSetAtom } from "jotai"
import { useEffect } from "react"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { GenreStrip } from "./genre-strip"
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

    return (
        <GenreStrip
            data-library-genre-selector-container
            className="pb-section"
            genres={genres}
            chosen={input.genre}
            onChange={(genre) => setInput({ ...input, genre })}
        />
    )
}
