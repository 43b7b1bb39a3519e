/*
 * Connects the lock request of one anime to a button. `useLockToggle` decides which state is
 * displayed and calls the mutation on a click, while `isPending` puts the button into its loading
 * state.
 */
import { Lock, LockOpen } from "lucide-react"
import { memo } from "react"
import { useLockMediaFiles } from "@/core/api/file-locks"
import type { IconButtonProps } from "@/ui/feedback/button"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { useLockToggle } from "./use-lock-toggle"

export interface ToggleLockFilesButtonProps {
    mediaId: number
    allFilesLocked: boolean
    size?: IconButtonProps["size"]
}

/** Locks or unlocks all files of an anime. Shows the new state immediately, and reverts it if the request fails. */
export const ToggleLockFilesButton = memo(function ToggleLockFilesButton({
    mediaId,
    allFilesLocked,
    size = "sm",
}: ToggleLockFilesButtonProps) {
    const { mutateAsync, isPending } = useLockMediaFiles(mediaId)
    // The same boolean serves as the stored value and as the true state, so a confirmed click is
    // displayed until `allFilesLocked` changes. `mutateAsync` is needed because the toggle awaits
    // the result and catches a failure.
    const [isLocked, toggle] = useLockToggle(allFilesLocked, allFilesLocked, mutateAsync)
    const label = isLocked ? "Unlock all files" : "Lock all files"
    return (
        <NamedIconButton
            label={label}
            intent={isLocked ? "success-subtle" : "warning-subtle"}
            size={size}
            icon={isLocked ? <Lock /> : <LockOpen />}
            loading={isPending}
            className={size === "md" && !isLocked ? "motion-safe:animate-bounce" : undefined}
            onClick={toggle}
        />
    )
})
