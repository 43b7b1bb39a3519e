import type { ReactNode } from "react"
import { useGetAnimeCollection } from "@/core/api/anilist"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"

/** Renders its children once the anime in the user's lists are loaded. Otherwise, the lists would seem to be empty. */
export function UserMediaLoader({ children }: { children: (mediaList: AnimeMedia[]) => ReactNode }) {
    const lists = { ...useGetAnimeCollection({ refetchOnMount: false }), data: useAnilistAnimeMediaList() }
    return (
        <RequestContent
            request={lists}
            title="Your anime could not be loaded"
            placeholder={<LoadingSpinner />}
            className="my-10"
        >
            {children}
        </RequestContent>
    )
}
