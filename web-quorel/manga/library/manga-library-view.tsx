import { useAtomValue } from "jotai"
import { useDeferredValue, useMemo } from "react"
import type { ListStatus } from "@/core/records/list-entry"
import { PluginWebviewSlot } from "@/extensions/places"
import { LibraryGenreSelector } from "@/library/collection/library-genre-selector"
import { LibraryListsSkeleton } from "@/library/collection/library-lists-skeleton"
import { isStatusShown } from "@/library/collection/library-status-lists"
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
    /**
     * Genres to choose from. If undefined, the genre filter is ignored, even if genres were selected on another screen.
     */
    genres?: string[]
    /** Statuses whose lists are shown. Shows all lists in `library` if not set. */
    showStatuses?: ListStatus[] | null
    type?: MangaLibraryEntriesType
    /**
     * Whether the title of the manga in the banner is shown above the "Continue reading" list. Requires the banner type
     * "dynamic".
     */
    withTitle?: boolean
    isMangaPage?: boolean
}

const NONE: never[] = []

const SWAP_MOTION: PageWrapperProps = {
    initial: { opacity: 0, y: 60 },
    exit: { opacity: 0, scale: 0.99 },
    transition: { duration: 0.35 },
}

/** The user's manga by status, or in a single list if filtered by genre. */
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
    const isFiltered = !!genres && !!genre?.length

    const { current, others } = useMemo(
        () => splitLists(mangaCollection, showStatuses),
        [mangaCollection, showStatuses],
    )
    // Render the other lists after the first paint, so that the page appears sooner.
    const shownOthers = useDeferredValue(others, NONE)
    const options = { type, withTitle, isMangaPage }
    return (
        <div data-manga-library-view-container className="px-gutter py-5">
            {!hasManga && <NoManga />}
            {/* The genre selector is between two `ContentSwap`s, so that selecting a genre doesn't remount it. */}
            <ContentSwap current={isFiltered}>
                {(showsFiltered) => !showsFiltered && <MangaLibraryLists lists={current} {...options} />}
            </ContentSwap>
            {genres && (
                <LibraryGenreSelector
                    genres={genres}
                    filterAtom={mangaLibraryParamsAtom}
                    inputAtom={mangaLibraryParamsInputAtom}
                    className="pb-section"
                />
            )}
            <ContentSwap current={isFiltered}>
                {(showsFiltered) =>
                    showsFiltered ? (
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
