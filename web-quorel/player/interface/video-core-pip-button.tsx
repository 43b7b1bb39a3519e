/*
 * Connects the picture-in-picture button to the manager and to the state it displays. A click does
 * nothing while there is no manager.
 */
import { useAtomValue } from "jotai"
import { PlayerPipButton } from "../controls/player-pip-button"
import { isPipAtom, pipManagerAtom } from "../state/player-managers"
import { usePlayerLayout } from "./use-player-layout"

export function VideoCorePipButton() {
    const manager = useAtomValue(pipManagerAtom)
    return (
        <PlayerPipButton
            {...usePlayerLayout()}
            isPip={useAtomValue(isPipAtom)}
            onTogglePip={() => void manager?.togglePip()}
        />
    )
}
