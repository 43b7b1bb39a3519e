import { GenreStrip } from "../collection/genre-strip"
import { useDetailedLibraryFilters } from "./use-detailed-library-filters"

export function DetailedLibraryGenreTabs({ genres }: { genres: string[] }) {
    const { filters, changeFilters } = useDetailedLibraryFilters()
    const setGenre = (genre: string[]) => changeFilters({ genre })
    return (
        <GenreStrip
            genres={genres}
            chosen={filters.genre}
            onChange={setGenre}
            firstItem={{ name: "All", isCurrent: !filters.genre?.length, onClick: () => setGenre([]) }}
        />
    )
}
