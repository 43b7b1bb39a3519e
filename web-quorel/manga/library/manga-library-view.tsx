import { useAtomValue } from "jotai"
import { useDeferredValue, useMemo } from "react"
import type { ListStatus } from "@/core/records/list-entry"
import { PluginWebviewSlot } from "@/extensions/places"
import { isStatusShown } from "@/library/collection/library-collection-lists"
import { LibraryGenreSelector } from "@/library/collection/library-genre-selector"
import { LibraryListsSkeleton } from "@/library/collection/library-lists-skeleton"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { RequestContent } from "@/ui/feedback/request-content"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"
import { AppLink } from "@/ui/navigation/app-link"
import { MangaLibraryEntries, type MangaLibraryEntriesType } from "./manga-library-entries"
import { MangaLibraryListSection, type MangaLibraryListSectionProps } from "./manga-library-list-section"
import { mangaLibraryParamsAtom, mangaLibraryParamsInputAtom } from "./manga-library-params"
import type { MangaLibraryCollection, MangaStatusList, useMangaLibraryCollection } from "./use-manga-library-collection"

export interface MangaLibraryViewProps {
    library: ReturnType<typeof useMangaLibraryCollection>
    /** To choose from. Without them, genres chosen on another screen narrow nothing. */
    genres?: string[]
    /** All when absent. */
    showStatuses?: ListStatus[] | null
    type?: MangaLibraryEntriesType
    /** The list being read names the manga whose picture stands behind the page. */
    withTitle?: boolean
    isMangaPage?: boolean
}

const NONE: never[] = []

const SWAP_MOTION: PageWrapperProps = {
    initial: { opacity: 0, y: 60 },
    exit: { opacity: 0, scale: 0.99 },
    transition: { duration: 0.35 },
}

/** The user's manga by status, or, narrowed to genres, in one piece. */
export function MangaLibraryView(props: MangaLibraryViewProps) {
    return (
        <RequestContent
            request={props.library.request}
            title="Your manga could not be loaded"
            explanation="Nothing is lost: the server did not send them this time."
            placeholder={<LibraryListsSkeleton type={props.type} />}
            className="px-gutter pb-section"
        >
            {() => <LoadedView {...props} />}
        </RequestContent>
    )
}

function LoadedView({
    library: { mangaCollection, filteredMangaCollection, hasManga },
    genres,
    showStatuses,
    type = "grid",
    withTitle = true,
    isMangaPage = false,
}: MangaLibraryViewProps) {
    const { genre } = useAtomValue(mangaLibraryParamsAtom)
    const isNarrowed = !!genres && !!genre?.length

    const { current, others } = useMemo(
        () => splitLists(mangaCollection, showStatuses),
        [mangaCollection, showStatuses],
    )
    // They come right after the first picture of the page.
    const shownOthers = useDeferredValue(others, NONE)
    const options = { type, withTitle, isMangaPage }
    return (
        <div data-manga-library-view-container className="px-gutter py-5">
            {!hasManga && <NoManga />}
            {/* Between two swaps, the selector stays where it is while one uses it. */}
            <ContentSwap current={isNarrowed}>
                {(showsNarrowed) => !showsNarrowed && <MangaLibraryLists lists={current} {...options} />}
            </ContentSwap>
            {genres && (
                <LibraryGenreSelector
                    genres={genres}
                    filterAtom={mangaLibraryParamsAtom}
                    inputAtom={mangaLibraryParamsInputAtom}
                    className="pb-section"
                />
            )}
            <ContentSwap current={isNarrowed}>
                {(showsNarrowed) =>
                    showsNarrowed ? (
                        <MangaLibraryFilteredView
                            collection={filteredMangaCollection}
                            showStatuses={showStatuses}
                            type={type}
                        />
                    ) : (
                        <MangaLibraryLists lists={shownOthers} {...options} />
                    )
                }
            </ContentSwap>
            <PluginWebviewSlot slot="manga-screen-bottom" />
        </div>
    )
}

function splitLists(collection: MangaLibraryCollection | undefined, showStatuses: ListStatus[] | null | undefined) {
    const lists = (collection?.lists ?? []).filter(
        ({ type, entries }) => entries.length > 0 && isStatusShown(showStatuses, type),
    )
    return {
        current: lists.filter(({ type }) => type === "CURRENT"),
        others: lists.filter(({ type }) => type !== "CURRENT"),
    }
}

function NoManga() {
    return (
        <LuffyError title="No manga found">
            <p className="pb-4">No manga has been added to your library yet.</p>
            <AppLink href="/discover?type=manga" className={BUTTON_STYLES.root()}>
                Browse manga
            </AppLink>
        </LuffyError>
    )
}

interface MangaLibraryListsProps extends Omit<MangaLibraryListSectionProps, "list"> {
    lists: MangaStatusList[]
}

function MangaLibraryLists({ lists, ...options }: MangaLibraryListsProps) {
    if (lists.length === 0) return null
    return (
        <PageWrapper
            data-manga-library-view-collection-lists-container
            className="space-y-section pb-section"
            {...SWAP_MOTION}
        >
            {lists.map((list) => (
                <MangaLibraryListSection key={list.type} list={list} {...options} />
            ))}
        </PageWrapper>
    )
}

interface MangaLibraryFilteredViewProps extends Pick<MangaLibraryViewProps, "showStatuses"> {
    collection: MangaLibraryCollection | undefined
    type: MangaLibraryEntriesType
}

function MangaLibraryFilteredView({ collection, showStatuses, type }: MangaLibraryFilteredViewProps) {
    const entries = (collection?.lists ?? []).flatMap((list) => list.entries)
    return (
        <PageWrapper data-manga-library-view-filtered-collection-lists-container {...SWAP_MOTION}>
            <MangaLibraryEntries
                entries={entries.filter(({ listData }) => isStatusShown(showStatuses, listData?.status))}
                type={type}
            />
        </PageWrapper>
    )
}
