import { useAtom, useAtomValue } from "jotai"
import { useUpdateAnimeEntryProgress } from "@/core/api/anime-entries"
import { Button } from "@/ui/feedback/button"
import { inlineProgressUpdatedAtom, inlineProgressUpdateOfferAtom } from "./inline-progress-update"

/** Updates the list progress. Hidden unless `inlineProgressUpdateOfferAtom` contains an offer. */
export function UpdateProgressButton() {
    const offer = useAtomValue(inlineProgressUpdateOfferAtom)
    const [isUpdated, setUpdated] = useAtom(inlineProgressUpdatedAtom)
    const { id: mediaId = 0, episodes, idMal } = offer?.media ?? {}
    const episodeNumber = offer?.currentEpisodeNumber ?? 0
    const { mutate: updateProgress, isPending } = useUpdateAnimeEntryProgress(mediaId, episodeNumber)
    if (!offer || isUpdated) return null

    const update = () =>
        updateProgress(
            { episodeNumber, mediaId: mediaId ?? 0, totalEpisodes: episodes ?? 0, malId: idMal ?? undefined },
            { onSuccess: () => setUpdated(true) },
        )
    return (
        <Button
            data-vc-element="update-progress-button"
            className="animate-pulse"
            size="sm"
            intent="primary-subtle"
            loading={isPending}
            onClick={update}
        >
            Update progress
        </Button>
    )
}
