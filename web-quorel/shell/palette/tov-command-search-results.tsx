import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { useAnilistListAnime } from "@/core/api/anilist"
import { useAnilistListManga } from "@/core/api/manga"
import type { AnilistListAnimeVariables } from "@/core/records/anilist-page"
import {
    mediaSelectionRequestAtom,
    selectedAnimeAtom,
    selectedMangaAtom,
} from "@/core/state/tov-command-media-selection"
import { TovCommandHelpLine } from "@/entry/palette/tov-command-help-line"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { TovImage } from "@/ui/media/tov-image"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { useTovCommandContext } from "./tov-command-context"
import { TovCommandMediaRows } from "./tov-command-media-rows"
import { useOpenEntry } from "./use-open-entry"

/** Searches AniList. What is chosen opens, or goes to the screen that asked for it. */
export function TovCommandSearchResults() {
    const { input, command, select, scrollToTop } = useTovCommandContext()
    const request = useAtomValue(mediaSelectionRequestAtom)
    const setSelectedAnime = useSetAtom(selectedAnimeAtom)
    const setSelectedManga = useSetAtom(selectedMangaAtom)
    const openEntry = useOpenEntry()

    const animeQuery = command.args.join(" ")
    const mangaQuery = command.args.slice(1).join(" ")
    const animeText = useDebounce(animeQuery)
    const mangaText = useDebounce(mangaQuery)
    const type = command.args[0] === "manga" ? "manga" : "anime"
    const anime = useAnilistListAnime(getVariables(animeText), { enabled: type === "anime" && !!animeText })
    const manga = useAnilistListManga(getVariables(mangaText), { enabled: type === "manga" && !!mangaText })

    const { data, isLoading, isFetching } = type === "anime" ? anime : manga
    const text = type === "anime" ? animeText : mangaText
    const results = text ? (data?.Page?.media ?? []).filter((media) => media !== null) : []

    // biome-ignore lint/correctness/useExhaustiveDependencies: each of these changes the list
    useEffect(scrollToTop, [input, isLoading, isFetching])

    if (!animeQuery) {
        return (
            <>
                <TovCommandHelpLine command="/search [title]" description="Search anime" show />
                <TovCommandHelpLine command="/search manga [title]" description="Search manga" show />
            </>
        )
    }
    return (
        <CommandGroup heading={type === "anime" ? "Anime results" : "Manga results"}>
            {request && request !== type && (
                <p className="px-2 pb-2 text-muted text-sm">Only {request} can be chosen now.</p>
            )}
            {text && results.length === 0 && (isLoading || isFetching ? <LoadingSpinner /> : <NothingFound />)}
            <TovCommandMediaRows
                media={results}
                type={type}
                disabled={!!request && request !== type}
                onSelect={(media) =>
                    select(() => {
                        if (request === "anime") setSelectedAnime(media)
                        else if (request === "manga") setSelectedManga(media)
                        else openEntry(type, media.id)
                    })
                }
            />
        </CommandGroup>
    )
}

function getVariables(search: string): AnilistListAnimeVariables {
    return {
        search,
        page: 1,
        perPage: 10,
        status: ["FINISHED", "CANCELLED", "NOT_YET_RELEASED", "RELEASING"],
        sort: ["SEARCH_MATCH"],
    }
}

function NothingFound() {
    return (
        <div className="flex items-center justify-center gap-4 px-4 py-2">
            <div className="relative size-40 shrink-0">
                <TovImage src="/luffy-01.png" alt="" fill priority className="object-contain" />
            </div>
            <div className="space-y-1">
                <h3 className="font-semibold text-lg">Nothing found</h3>
                <p className="text-muted text-sm">We couldn't find anything with that name. Please try again.</p>
            </div>
        </div>
    )
}
