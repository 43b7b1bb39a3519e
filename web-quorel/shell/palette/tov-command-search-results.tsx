/*
 * Searches AniList for the words after the command, once the user has stopped typing for a moment.
 * Anime and manga each have a query, but only the one for the chosen type is enabled, and its data
 * fills the rows. While a new search runs, the previous results stay visible but disabled. If
 * another screen has requested a selection, the chosen media goes into that type's atom and no
 * page is opened.
 */
import { keepPreviousData } from "@tanstack/react-query"
import { useAtomValue, useSetAtom } from "jotai"
import { useAnilistListAnime } from "@/core/api/anilist"
import { useAnilistListManga } from "@/core/api/manga"
import type { AnilistListAnimeVariables } from "@/core/records/anilist-page"
import type { EntryType } from "@/core/records/list-entry"
import {
    mediaSelectionRequestAtom,
    selectedAnimeAtom,
    selectedMangaAtom,
} from "@/core/state/tov-command-media-selection"
import { TovCommandHelpLine } from "@/entry/palette/tov-command-help-line"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { useTovCommandContext } from "./tov-command-context"
import { TovCommandMediaRows } from "./tov-command-media-rows"
import { TovCommandFailure, TovCommandNotice } from "./tov-command-notice"
import { useOpenEntry } from "./use-open-entry"

/** Searches AniList. Selecting a result opens its page, or passes it to the screen that requested a selection. */
export function TovCommandSearchResults() {
    const { command, select } = useTovCommandContext()
    const request = useAtomValue(mediaSelectionRequestAtom)
    const setSelectedAnime = useSetAtom(selectedAnimeAtom)
    const setSelectedManga = useSetAtom(selectedMangaAtom)
    const openEntry = useOpenEntry()

    // "/search manga tsuru" looks for the manga "tsuru", while "/search tsuru" looks for an anime.
    // The type word is recognized only in first place and in lower case.
    const type = command.args[0] === "manga" ? "manga" : "anime"
    const query = command.args.slice(type === "manga" ? 1 : 0).join(" ")
    const text = useDebounce(query)
    // False while the debounced text lags behind the input. Results on screen then belong to an
    // earlier text.
    const isSettled = text === query
    // Hooks can't be called conditionally, so both queries exist on each render and this flag
    // picks the one that may fetch. Waiting for the settled text also prevents a request for the
    // old text when the user switches the type.
    const getOptions = (searched: EntryType) => ({
        enabled: searched === type && isSettled && !!text,
        placeholderData: keepPreviousData,
    })
    const anime = useAnilistListAnime(getVariables(text), getOptions("anime"))
    const manga = useAnilistListManga(getVariables(text), getOptions("manga"))

    const { data, isLoadingError, isFetching, isPlaceholderData, refetch } = type === "anime" ? anime : manga
    // Checks the query and not the debounced text, so that erasing the title removes the rows at
    // once. The response can contain null entries, which are dropped here.
    const results = query ? (data?.Page?.media ?? []).filter((media) => media !== null) : []
    // Also true after typing has settled, as long as the data still comes from the previous
    // search.
    const isOutdated = !isSettled || isPlaceholderData

    // Joins without a separator, so arguments that are all empty strings count as no input too.
    if (command.args.join("") === "") {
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
            {query && results.length === 0 && (
                <NoResults
                    reason={isOutdated || isFetching ? "searching" : isLoadingError ? "failed" : "none"}
                    onRetry={() => void refetch()}
                />
            )}
            <TovCommandMediaRows
                media={results}
                type={type}
                disabled={isOutdated || (!!request && request !== type)}
                onSelect={(media) =>
                    select(
                        () => {
                            // Rows of a type other than the requested one are disabled, so the
                            // media here fits the atom it is written to.
                            if (request === "anime") setSelectedAnime(media)
                            else if (request === "manga") setSelectedManga(media)
                            else openEntry(type, media.id)
                        },
                        { staysOpen: true },
                    )
                }
            />
        </CommandGroup>
    )
}

/**
 * Asks for the first ten matches only; there is no further paging.
 */
function getVariables(search: string): AnilistListAnimeVariables {
    return {
        search,
        page: 1,
        perPage: 10,
        status: ["FINISHED", "CANCELLED", "NOT_YET_RELEASED", "RELEASING"],
        sort: ["SEARCH_MATCH"],
    }
}

interface NoResultsProps {
    /**
     * Searching takes precedence over failed, so a changed input replaces the message of the last
     * failure with a spinner.
     */
    reason: "searching" | "failed" | "none"
    onRetry: () => void
}

function NoResults({ reason, onRetry }: NoResultsProps) {
    if (reason === "searching") return <LoadingSpinner />
    if (reason === "none") {
        return (
            <TovCommandNotice
                title="Nothing found"
                text="We couldn't find anything with that name. Please try again."
            />
        )
    }
    return <TovCommandFailure title="The results could not be loaded" onRetry={onRetry} />
}
