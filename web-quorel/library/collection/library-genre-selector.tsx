/*
 * Applies a genre selection in two steps, so that the strip responds at once while the lists
 * follow after a pause. A choice goes straight to `inputAtom`, from which the strip also reads its
 * selection. Once the input has settled, an effect copies its genres into `filterAtom`.
 */
import equal from "fast-deep-equal"
import { type SetStateAction, useAtom, useSetAtom, type WritableAtom } from "jotai"
import { useEffect } from "react"
import { useDebounce } from "@/ui/foundation/use-debounce"
import type { CollectionFilters } from "./collection-filters"
import { GenreStrip } from "./genre-strip"

const APPLIED_AFTER = 200

type FilterAtom = WritableAtom<CollectionFilters, [SetStateAction<CollectionFilters>], void>

interface LibraryGenreSelectorProps {
    genres: string[]
    filterAtom: FilterAtom
    /** Stores the selected genres, which are applied to `filterAtom` after a short delay. */
    inputAtom: FilterAtom
    className?: string
}

export function LibraryGenreSelector({ genres, filterAtom, inputAtom, className }: LibraryGenreSelectorProps) {
    const [input, setInput] = useAtom(inputAtom)
    const setFilter = useSetAtom(filterAtom)
    const { genre: settledGenre } = useDebounce(input, APPLIED_AFTER)

    // Also runs on mount, which applies the genres that `inputAtom` already holds. Returning the
    // same `applied` object avoids a new filter value if the genres are equal in content.
    useEffect(() => {
        // Change only the genres, because other controls set the other filters.
        setFilter((applied) => (equal(applied.genre, settledGenre) ? applied : { ...applied, genre: settledGenre }))
    }, [settledGenre, setFilter])

    return (
        <GenreStrip
            data-library-genre-selector-container
            className={className}
            genres={genres}
            chosen={input.genre}
            onChange={(genre) => setInput({ ...input, genre })}
        />
    )
}
