import { useAtomValue, useStore } from "jotai"
import { useRouter } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import { useThemeSettings } from "@/core/state/theme-settings"
import { videoCoreMiniPlayerAtom, videoCorePausedAtom } from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { controlsInViewAtom } from "../../state/controls-in-view"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { useShrinkPlayer } from "../drawer/shrink-player"

export interface PlayerTopPlaybackInfoProps {
    animeTitle?: string
    /** Such as "Episode 5". */
    episodeDisplayTitle?: string
    episodeTitle?: string
    onAnimeTitleClick?: () => void
    isMiniPlayer: boolean
    paused: boolean
    hoveringControlBar: boolean
}

/** Darkens the top of the player, so that white text is readable over any video. */
const SHADE =
    "before:pointer-events-none before:absolute before:inset-x-0 before:-top-(--title-bar-height) before:-z-1 before:h-40 before:bg-linear-to-b before:from-black/80 before:via-black/45 before:to-transparent"

const TITLE = "block max-w-[400px] truncate text-left text-sm text-white/50"

export function PlayerTopPlaybackInfo({
    animeTitle,
    episodeDisplayTitle,
    episodeTitle,
    onAnimeTitleClick,
    isMiniPlayer,
    paused,
    hoveringControlBar,
}: PlayerTopPlaybackInfoProps) {
    if (isMiniPlayer) return null
    const isShown = paused || hoveringControlBar
    return (
        <div
            inert={!isShown}
            data-vc-element="top-playback-info"
            className={cn("w-fit transition-opacity duration-200", SHADE, !isShown && "opacity-0")}
        >
            {onAnimeTitleClick ? (
                <button
                    type="button"
                    lang={languageOf(animeTitle)}
                    data-vc-element="top-playback-info-title"
                    className={cn(TITLE, "cursor-pointer rounded-sm transition-colors focus-ring hover:text-white")}
                    onClick={() => onAnimeTitleClick()}
                >
                    {animeTitle}
                </button>
            ) : (
                <p lang={languageOf(animeTitle)} data-vc-element="top-playback-info-title" className={TITLE}>
                    {animeTitle}
                </p>
            )}
            <p data-vc-element="top-playback-info-episode" className="flex items-baseline gap-2.5 text-lg">
                <span className="font-bold">{episodeDisplayTitle}</span>
                {episodeTitle && (
                    <span lang={languageOf(episodeTitle)} className="max-w-[400px] truncate text-white/50">
                        {episodeTitle}
                    </span>
                )}
            </p>
        </div>
    )
}

interface VideoCoreTopPlaybackInfoProps {
    anime: { id?: number | null; title?: { userPreferred?: string | null } | null } | null | undefined
    displayTitle: string | null | undefined
    episodeTitle: string | null | undefined
}

/**
 * Shows the titles of the anime and the episode. Clicking the anime's title opens the anime's page. The player then
 * shrinks or exits full screen, so that the page is visible.
 */
export function VideoCoreTopPlaybackInfo({ anime, displayTitle, episodeTitle }: VideoCoreTopPlaybackInfoProps) {
    const player = useStore()
    const router = useRouter()
    const getAddress = useEntryAddress()
    const shrink = useShrinkPlayer()
    const { hideAnimeSpoilers, hideAnimeSpoilerTitles } = useThemeSettings()
    const isTitleHidden = (hideAnimeSpoilers && hideAnimeSpoilerTitles) || episodeTitle === displayTitle

    const openAnime = () => {
        if (!anime?.id) return
        router.push(getAddress("anime", anime.id))
        if (shrink) shrink()
        else void player.get(fullscreenManagerAtom)?.exitFullscreen()
    }
    return (
        <PlayerTopPlaybackInfo
            animeTitle={withApostrophes(anime?.title?.userPreferred)}
            episodeDisplayTitle={withApostrophes(displayTitle)}
            episodeTitle={isTitleHidden ? "" : withApostrophes(episodeTitle)}
            onAnimeTitleClick={openAnime}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            paused={useAtomValue(videoCorePausedAtom)}
            hoveringControlBar={useAtomValue(controlsInViewAtom) === "all"}
        />
    )
}
