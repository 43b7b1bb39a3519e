import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"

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

/** Across the player's top, so that white text can be read on any picture. */
const SHADE =
    "before:pointer-events-none before:absolute before:inset-x-0 before:-top-8 before:-z-1 before:h-40 before:bg-linear-to-b before:from-black/80 before:via-black/45 before:to-transparent"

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
