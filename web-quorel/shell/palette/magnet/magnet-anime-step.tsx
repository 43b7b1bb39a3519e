import { useAtomValue, useSetAtom } from "jotai"
import { useMemo } from "react"
import { useGetAnimeCollection } from "@/core/api/anilist"
import { isMediaTitleMatch } from "@/core/state/media-title-match"
import { listMedia } from "../list-media"
import { TovCommandMediaRows } from "../tov-command-media-rows"
import { MagnetChoices } from "./magnet-choices"
import { goToMagnetStepAtom, magnetFlowLinkAtom } from "./magnet-flow-state"
import { MagnetStep } from "./magnet-step"

const TEXTS = {
    loading: "Loading your anime...",
    failed: "Your anime could not be loaded.",
    empty: "No anime found.",
}

export function MagnetAnimeStep({ text }: { text: string }) {
    const link = useAtomValue(magnetFlowLinkAtom)
    const move = useSetAtom(goToMagnetStepAtom)
    const { data, isLoading, isLoadingError, refetch } = useGetAnimeCollection()
    const anime = useMemo(() => listMedia(data?.MediaListCollection?.lists), [data])
    const matches = useMemo(
        () => (text ? anime.filter(({ title }) => isMediaTitleMatch(title, text)) : anime),
        [anime, text],
    )
    return (
        <MagnetStep heading="Select an anime" onBack={() => move({}, link)}>
            <MagnetChoices
                state={isLoading ? "loading" : isLoadingError ? "failed" : "loaded"}
                texts={TEXTS}
                isEmpty={matches.length === 0}
                onRetry={() => void refetch()}
            >
                <TovCommandMediaRows
                    media={matches}
                    type="anime"
                    onSelect={({ id }) => id && move({ link, mediaId: id })}
                />
            </MagnetChoices>
        </MagnetStep>
    )
}
