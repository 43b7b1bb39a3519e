import { ListVideo } from "lucide-react"
import { useGetPlaylists } from "@/core/api/playlist"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { Playlist } from "@/core/records/playlist"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Carousel, CarouselContent, CarouselDotButtons, CarouselItem } from "@/ui/media/carousel"
import { useSubjectDialog } from "@/ui/overlays/use-subject-dialog"
import { PlaylistCard } from "./playlist-card"
import { PlaylistEditorModal } from "./playlist-editor-modal"

interface PlaylistsListProps {
    collection: LibraryCollection | undefined
    onStart: (playlist: Playlist) => void
}

export function PlaylistsList(props: PlaylistsListProps) {
    return (
        <RequestContent
            request={useGetPlaylists()}
            placeholder={<LoadingSpinner />}
            title="Your playlists could not be loaded"
            className="my-10"
        >
            {(playlists) => <Playlists playlists={playlists} {...props} />}
        </RequestContent>
    )
}

function Playlists({ playlists, collection, onStart }: PlaylistsListProps & { playlists: Playlist[] }) {
    const editor = useSubjectDialog<Playlist>()
    return (
        <>
            {playlists.length > 0 ? (
                <Carousel aria-label="Playlists" gap="none" opts={{ align: "start" }} className="-mx-1.5 md:pb-8">
                    <CarouselDotButtons className="top-auto right-1.5 bottom-0 has-[>:only-child]:hidden" />
                    <CarouselContent>
                        {playlists.map((playlist) => (
                            <CarouselItem
                                key={playlist.dbId}
                                className="basis-5/6 px-1.5 md:basis-1/3 lg:basis-1/4 2xl:basis-1/6"
                            >
                                <PlaylistCard
                                    playlist={playlist}
                                    onStart={() => onStart(playlist)}
                                    onEdit={() => editor.open(playlist)}
                                />
                            </CarouselItem>
                        ))}
                    </CarouselContent>
                </Carousel>
            ) : (
                <div className="flex flex-col items-center gap-2 py-12 text-muted">
                    <ListVideo aria-hidden="true" className="size-10" />
                    <p>No playlists</p>
                </div>
            )}
            {editor.subject && (
                <PlaylistEditorModal
                    key={editor.key}
                    collection={collection}
                    playlist={editor.subject}
                    isOpen={editor.isOpen}
                    onClose={editor.close}
                />
            )}
        </>
    )
}
