/*
 * Finds titles in the user's anime lists, manga lists or local library, depending on the command.
 * Without a title it shows a usage line; with one it mounts the component for that source. The
 * three sources differ only in where their lists come from, and all hand them to one shared
 * component, which flattens, filters and renders them.
 */
import { useMemo } from "react"
import { useGetAnimeCollection } from "@/core/api/anilist"
import { useGetMangaCollection } from "@/core/api/manga"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { useLoadedLibraryCollection } from "@/core/state/library-collection"
import { isMediaTitleMatch } from "@/core/state/media-title-match"
import { TovCommandHelpLine } from "@/entry/palette/tov-command-help-line"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { listMedia } from "./list-media"
import { useTovCommandContext } from "./tov-command-context"
import { TovCommandMediaRows } from "./tov-command-media-rows"
import { TovCommandFailure } from "./tov-command-notice"
import { useOpenEntry } from "./use-open-entry"

/** Searches the user's own anime and manga. */
export function TovCommandCollectionSearch() {
    const { command, args } = useTovCommandContext().command
    // Empty if no title was typed, which selects the usage line instead of the matches. The words
    // of "/anime tokage ame" are joined to "tokage ame".
    const query = args.join(" ")
    return (
        <>
            <TovCommandHelpLine
                command="/anime [title]"
                description="Find anime in your collection"
                show={!query && command === "anime"}
            />
            <TovCommandHelpLine
                command="/manga [title]"
                description="Find manga in your collection"
                show={!query && command === "manga"}
            />
            <TovCommandHelpLine
                command="/library [title]"
                description="Find anime in your library"
                show={!query && command === "library"}
            />
            {query && command === "anime" && <AnimeMatches query={query} />}
            {query && command === "manga" && <MangaMatches query={query} />}
            {query && command === "library" && <LibraryMatches query={query} />}
        </>
    )
}

/**
 * Mounted only once a title follows the command, so this component doesn't ask for the collection
 * before that. The anime response wraps its lists in one more object than the manga response does.
 */
function AnimeMatches({ query }: { query: string }) {
    const request = useGetAnimeCollection()
    const lists = request.data?.MediaListCollection?.lists
    return <Matches heading="My anime" type="anime" lists={lists} request={request} query={query} />
}

function MangaMatches({ query }: { query: string }) {
    const request = useGetMangaCollection()
    return <Matches heading="My manga" type="manga" lists={request.data?.lists} request={request} query={query} />
}

/**
 * Starts no request of its own and passes none on, so no failure or retry row can appear here.
 * Until the collection is loaded, the lists are undefined and nothing is shown.
 */
function LibraryMatches({ query }: { query: string }) {
    const collection = useLoadedLibraryCollection()
    return <Matches heading="Library anime" type="anime" lists={collection?.lists} query={query} />
}

interface MatchesProps {
    heading: string
    type: EntryType
    lists: Parameters<typeof listMedia<AnimeMedia | MangaMedia>>[0]
    /** The request for `lists`. Undefined if another component loads them. */
    request?: { isLoadingError: boolean; refetch: () => unknown }
    query: string
}

/**
 * Shared by the three sources. The type decides both how the rows are drawn and which kind of
 * entry page a selection opens.
 */
function Matches({ heading, type, lists, request, query }: MatchesProps) {
    const { select } = useTovCommandContext()
    const openEntry = useOpenEntry()
    // Flattening depends on the lists alone, so a keystroke repeats only the title filter below.
    const media = useMemo(() => listMedia(lists), [lists])
    const matches = useMemo(() => media.filter(({ title }) => isMediaTitleMatch(title, query)), [media, query])

    // Must come before the check for no matches: a failed load leaves no media, and returning null
    // would hide both the failure and the way to retry.
    if (request?.isLoadingError) {
        return (
            <CommandGroup heading={heading}>
                <TovCommandFailure title={`Your ${type} could not be loaded`} onRetry={() => void request.refetch()} />
            </CommandGroup>
        )
    }
    // Leaves out the heading too, so a title without matches and a load in progress look the same.
    if (matches.length === 0) return null
    return (
        <CommandGroup heading={heading}>
            <TovCommandMediaRows
                media={matches}
                type={type}
                onSelect={({ id }) => select(() => openEntry(type, id), { staysOpen: true })}
            />
        </CommandGroup>
    )
}
