import { useAtom } from "jotai"
import { RectangleHorizontal, Square } from "lucide-react"
import { type ReactNode, useRef } from "react"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import { Skeleton } from "@/ui/feedback/skeleton"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { cn } from "@/ui/foundation/class-names"
import { BackLink } from "@/ui/navigation/back-link"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { videoCoreTheaterModeAtom } from "./theater-mode"
import { usePlayerHeight } from "./use-player-height"
import { usePlayerInView } from "./use-player-in-view"
import { useScrollToCurrentEpisode } from "./use-scroll-to-current-episode"

export interface PlayerInlineLayoutProps {
    mediaId?: number
    title?: string | null
    hideBackButton?: boolean
    leftHeaderActions?: ReactNode
    rightHeaderActions?: ReactNode
    mediaPlayer: ReactNode
    /**
     * The element of each episode needs the ID "episode-" followed by the episode's number, so that the list can scroll
     * to it.
     */
    episodeList: ReactNode
    /** When this value changes, the list scrolls to the current episode again. */
    episodes: unknown
    loadingEpisodeList?: boolean
    currentEpisodeNumber: number | null
    /**
     * The episode's number if something outside this page requested the episode, such as a watch party. The page then
     * scrolls to the player.
     */
    requestedEpisode?: number | null
}

/** Shows a player with the anime's episodes next to or below it. */
export function PlayerInlineLayout({
    mediaPlayer,
    episodeList,
    episodes,
    loadingEpisodeList = false,
    currentEpisodeNumber,
    requestedEpisode = null,
    ...header
}: PlayerInlineLayoutProps) {
    const [isTheaterMode, setTheaterMode] = useAtom(videoCoreTheaterModeAtom)
    const containerRef = useRef<HTMLDivElement>(null)
    const playerRef = useRef<HTMLDivElement>(null)
    const listRef = useRef<HTMLDivElement>(null)
    usePlayerHeight(playerRef, containerRef, !isTheaterMode && !loadingEpisodeList)
    useScrollToCurrentEpisode(listRef, {
        episodes,
        currentEpisodeNumber,
        isLoading: loadingEpisodeList,
        isTheaterMode,
    })
    usePlayerInView(playerRef, requestedEpisode)

    return (
        <div data-vc-element="inline-layout" className="space-y-4">
            <InlineHeader
                {...header}
                isTheaterMode={isTheaterMode}
                onTheaterModeToggle={() => setTheaterMode(!isTheaterMode)}
            />
            {loadingEpisodeList ? (
                <div
                    data-vc-element="inline-layout-loading-container"
                    className="grid gap-4 2xl:grid-cols-[minmax(0,1fr)_450px]"
                >
                    <Skeleton className="h-full min-h-[70dvh]" />
                    <Skeleton className="hidden h-[78dvh] 2xl:block" />
                </div>
            ) : (
                <div
                    ref={containerRef}
                    data-vc-element="inline-layout-container"
                    className={cn("flex flex-col gap-4", !isTheaterMode && "2xl:flex-row")}
                >
                    <div
                        ref={playerRef}
                        data-vc-element="inline-layout-player-container"
                        className={cn(
                            "relative aspect-video w-full overflow-hidden rounded-xl",
                            isTheaterMode ? "mx-auto max-h-[90vh] max-w-[calc(90vh*16/9)]" : "self-start",
                        )}
                    >
                        {mediaPlayer}
                    </div>
                    <ScrollArea
                        viewportRef={listRef}
                        data-vc-element="inline-layout-episode-list-container"
                        className={cn(
                            "w-full shrink-0",
                            // `sticky!` overrides the inline style that Radix sets.
                            isTheaterMode
                                ? "h-[75dvh]"
                                : "h-[max(var(--player-height,75dvh),60dvh)] 2xl:sticky! 2xl:top-[max(1.25rem,var(--title-bar-height))] 2xl:h-[var(--player-height,75dvh)] 2xl:max-w-[450px]",
                        )}
                    >
                        <div data-vc-element="inline-layout-episode-list-body">{episodeList}</div>
                    </ScrollArea>
                </div>
            )}
        </div>
    )
}

interface InlineHeaderProps
    extends Pick<
        PlayerInlineLayoutProps,
        "mediaId" | "title" | "hideBackButton" | "leftHeaderActions" | "rightHeaderActions"
    > {
    isTheaterMode: boolean
    onTheaterModeToggle: () => void
}

function InlineHeader({
    mediaId,
    title,
    hideBackButton,
    leftHeaderActions,
    rightHeaderActions,
    isTheaterMode,
    onTheaterModeToggle,
}: InlineHeaderProps) {
    const getAddress = useEntryAddress()
    return (
        <div data-vc-element="inline-layout-header" className="flex flex-col gap-4 lg:flex-row lg:items-center">
            {!hideBackButton && (
                <div data-vc-element="inline-layout-go-back" className="flex min-w-0 items-center gap-3 lg:max-w-1/2">
                    <BackLink href={getAddress("anime", mediaId)} label="Back to the anime" />
                    <h3 className="truncate">{title}</h3>
                </div>
            )}
            <div data-vc-element="inline-layout-actions" className="flex flex-1 flex-wrap items-center gap-2">
                {leftHeaderActions}
                <div data-vc-element="inline-layout-actions-separator" className="flex-1" />
                <div className="ml-auto flex items-center gap-2">
                    {rightHeaderActions}
                    <NamedIconButton
                        label={isTheaterMode ? "Leave theater mode" : "Theater mode"}
                        icon={isTheaterMode ? <Square /> : <RectangleHorizontal />}
                        intent="gray-basic"
                        className="hidden 2xl:inline-flex"
                        onClick={onTheaterModeToggle}
                    />
                </div>
            </div>
        </div>
    )
}
