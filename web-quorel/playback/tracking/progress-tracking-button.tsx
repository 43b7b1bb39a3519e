import { type PrimitiveAtom, useAtomValue, useSetAtom } from "jotai"
import { MonitorPlay } from "lucide-react"
import type { ComponentProps } from "react"
import { Button } from "@/ui/feedback/button"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import {
    isProgressTrackedAtom,
    isTrackedEpisodeCompletedAtom,
    isTrackedManuallyAtom,
    manualTrackingOpenAtom,
    progressTrackingOpenAtom,
} from "./tracking-state"

interface TrackingButtonProps {
    /** If true, the button shows only its icon. */
    asSidebarButton?: boolean
}

export function PlaybackProgressTrackingButton({ asSidebarButton }: TrackingButtonProps) {
    const isTracked = useAtomValue(isProgressTrackedAtom)
    const isCompleted = useAtomValue(isTrackedEpisodeCompletedAtom)
    if (!isTracked && !isCompleted) return null
    return (
        <TrackingButton
            data-progress-tracking-button
            openAtom={progressTrackingOpenAtom}
            asSidebarButton={asSidebarButton}
        />
    )
}

export function ManualProgressTrackingButton({ asSidebarButton }: TrackingButtonProps) {
    if (!useAtomValue(isTrackedManuallyAtom)) return null
    return (
        <TrackingButton
            data-manual-progress-tracking-button
            openAtom={manualTrackingOpenAtom}
            asSidebarButton={asSidebarButton}
        />
    )
}

function TrackingButton({
    openAtom,
    asSidebarButton,
    ...rest
}: TrackingButtonProps & ComponentProps<"button"> & { openAtom: PrimitiveAtom<boolean> }) {
    const setOpen = useSetAtom(openAtom)
    const shared = { ...rest, className: "animate-notice", onClick: () => setOpen(true) }
    if (asSidebarButton) {
        return <NamedIconButton {...shared} intent="primary-subtle" icon={<MonitorPlay />} label="Currently watching" />
    }
    return (
        <Button {...shared} leftIcon={<MonitorPlay />}>
            Currently watching
        </Button>
    )
}
