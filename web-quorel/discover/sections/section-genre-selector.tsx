import { useAtom } from "jotai"
import { createContext, use } from "react"
import { MediaGenreSelector } from "@/entry/media/media-genre-selector"
import { GENRES } from "../media-filter-options"
import type { GenresAtom } from "./section-genres"

export const SectionTitle = createContext("")

export function SectionGenreSelector({ genresAtom }: { genresAtom: GenresAtom }) {
    const [chosen, setChosen] = useAtom(genresAtom)
    const title = use(SectionTitle)
    return (
        <MediaGenreSelector
            label={title ? `Genres of ${title}` : undefined}
            // `-mr-1` extends the genres to the edge of the page, because the carousel around them ends 4 px before it.
            className="-mr-1 -ml-3 md:mr-0"
            items={[
                { name: "All", isCurrent: chosen.length === 0, onClick: () => setChosen([]) },
                ...GENRES.map((genre) => ({
                    name: genre,
                    isCurrent: chosen.includes(genre),
                    onClick: () => setChosen([genre]),
                })),
            ]}
        />
    )
}
