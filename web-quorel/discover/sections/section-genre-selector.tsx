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
            // The negative right margin compensates for the carousel, which ends 4 px before the edge of the page.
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
