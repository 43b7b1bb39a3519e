import { Search } from "lucide-react"
import { type ReactElement, useMemo, useRef, useState } from "react"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { VirtualGrid } from "@/entry/cards/virtual-grid"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { joinRequests } from "@/ui/feedback/join-requests"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { Select } from "@/ui/fields/select"
import { TextInput } from "@/ui/fields/text-input"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useScrollToTop } from "@/ui/foundation/use-scroll-to-top"
import { Modal } from "@/ui/overlays/modal"
import { usePlaylistEditorManager } from "../use-playlist-editor-manager"
import { findAnime, type OfferedStatus } from "./anime-search"
import { PlaylistAnimePickerCard } from "./playlist-anime-picker-card"

interface PlaylistAnimePickerProps {
    episodes: PlaylistEpisode[]
    libraryCollection: LibraryCollection | undefined
    trigger: ReactElement
}

/** Lets the user select an anime, to add its episodes to the playlist. */
export function PlaylistAnimePicker({ trigger, episodes, libraryCollection }: PlaylistAnimePickerProps) {
    const request = useGetLibraryCollection({ refetchOnMount: false })
    return (
        <Modal title="Select an anime" trigger={trigger} contentClass="max-w-4xl">
            <RequestContent
                request={joinRequests([request], libraryCollection ?? request.data)}
                title="Your library could not be loaded"
                placeholder={<LoadingSpinner />}
                className="my-10"
            >
                {(collection) => <AnimeSearch episodes={episodes} libraryCollection={collection} />}
            </RequestContent>
        </Modal>
    )
}

const STATUSES: { value: OfferedStatus; label: string }[] = [
    { value: "CURRENT", label: "Current" },
    { value: "PAUSED", label: "Paused" },
    { value: "PLANNING", label: "Planning" },
    { value: "-", label: "All" },
]

interface AnimeSearchProps {
    episodes: PlaylistEpisode[]
    libraryCollection: LibraryCollection | null
}

function AnimeSearch({ episodes, libraryCollection }: AnimeSearchProps) {
    const { setSelectedMedia } = usePlaylistEditorManager()
    const [status, setStatus] = useState<string>("CURRENT")
    const [text, setText] = useState("")
    const search = useDebounce(text)
    const entries = useMemo(
        () => findAnime(libraryCollection, status as OfferedStatus, search),
        [libraryCollection, status, search],
    )
    const counts = useMemo(() => countEpisodes(episodes), [episodes])
    const list = useRef<HTMLDivElement>(null)
    useScrollToTop(list, `${status} ${search}`)
    return (
        <>
            <div className="grid grid-cols-[8rem_1fr] gap-2">
                <Select
                    aria-label="List"
                    options={STATUSES}
                    value={status}
                    onValueChange={setStatus}
                    disabled={text !== ""}
                />
                <TextInput
                    aria-label="Search"
                    placeholder="Search"
                    leftIcon={<Search />}
                    value={text}
                    onValueChange={setText}
                />
            </div>
            <ScrollArea viewportRef={list} className="-mx-3" viewportClass="h-[65dvh] px-3">
                {entries.length ? (
                    <VirtualGrid items={entries} className="grid-cols-2 gap-3 md:grid-cols-5">
                        {(entry) => (
                            <PlaylistAnimePickerCard
                                key={entry.mediaId}
                                entry={entry}
                                episodeCount={counts.get(entry.mediaId) ?? 0}
                                onClick={() => setSelectedMedia(entry.mediaId ?? null)}
                            />
                        )}
                    </VirtualGrid>
                ) : (
                    <EmptyNote className="wrap-anywhere">
                        {search ? `No anime found matching "${search}"` : "No anime in this list"}
                    </EmptyNote>
                )}
            </ScrollArea>
        </>
    )
}

function countEpisodes(episodes: PlaylistEpisode[]): Map<number | null | undefined, number> {
    const counts = new Map<number | null | undefined, number>()
    for (const { episode } of episodes) {
        const mediaId = episode?.baseAnime?.id
        counts.set(mediaId, (counts.get(mediaId) ?? 0) + 1)
    }
    return counts
}
