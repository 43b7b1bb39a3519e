/*
 * Connects the player's size logic to the drawer and to the question whether to end the stream.
 * `usePlayerSize` decides between full size and mini-player, and its `shrink` function reaches the
 * children through a context. A click on the mini-player toggles playback. Ending the stream is
 * left to the caller.
 */
import { useSetAtom } from "jotai"
import type { ReactNode } from "react"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"
import { videoCoreActionAtom } from "../../state/player-actions"
import { MediaCoreDrawer } from "./media-core-drawer"
import { ShrinkPlayerContext } from "./shrink-player"
import { usePlayerSize } from "./use-player-size"

export interface PlayerDrawerProps {
    /**
     * The caller owns this value: terminating only calls `onTerminate`, and the player stays until
     * `isOpen` becomes false.
     */
    isOpen: boolean
    onTerminate: () => void
    children: ReactNode
}

/** Shows the player over the page, at full size or as a mini-player. */
export function PlayerDrawer({ isOpen, onTerminate, children }: PlayerDrawerProps) {
    const { isMiniPlayer, shrink, isAskingToEnd, setAskingToEnd } = usePlayerSize(isOpen)
    const act = useSetAtom(videoCoreActionAtom)
    const terminate = () => {
        setAskingToEnd(false)
        onTerminate()
    }

    return (
        <>
            <MediaCoreDrawer
                open={isOpen}
                miniPlayer={isMiniPlayer}
                data-native-player-drawer
                onMiniPlayerClick={() => act({ type: "togglePlay" })}
            >
                <ShrinkPlayerContext value={shrink}>{children}</ShrinkPlayerContext>
            </MediaCoreDrawer>
            <Modal
                open={isAskingToEnd}
                onOpenChange={setAskingToEnd}
                title="Terminate stream?"
                description="Press Esc again or choose terminate to stop playback."
                onEscapeKeyDown={(event) => {
                    // Keeps the dialog from closing by itself. Holding down the Escape that opened
                    // the question sends repeated events, which must not end the stream, so only a
                    // new press counts.
                    event.preventDefault()
                    if (!event.repeat) terminate()
                }}
                footer={
                    <>
                        <Button intent="gray-basic" onClick={() => setAskingToEnd(false)}>
                            Keep playing
                        </Button>
                        <Button intent="alert" onClick={terminate}>
                            Terminate stream
                        </Button>
                    </>
                }
            />
        </>
    )
}
