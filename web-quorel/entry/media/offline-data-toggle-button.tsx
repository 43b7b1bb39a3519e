/*
 * Offers one button that adds a title to the locally tracked media or asks to remove it, depending
 * on what the server reports. The label, icon and click action all follow that report rather than
 * a local flag. Adding is sent at once, while removal goes through a confirmation dialog first.
 */
import { CloudDownload, CloudOff } from "lucide-react"
import { useLocalAddTrackedMedia, useLocalGetIsMediaTracked, useLocalRemoveTrackedMedia } from "@/core/api/offline-sync"
import type { EntryType } from "@/core/records/list-entry"
import type { IconButtonProps } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

/**
 * The button's own type prop would clash with the entry type, and the icon is chosen here.
 */
export interface OfflineDataToggleButtonProps extends Omit<IconButtonProps, "type" | "icon"> {
    mediaId: number
    type: EntryType
}

/** Saves an anime or manga for offline use, or removes the saved data. */
export function OfflineDataToggleButton({ mediaId, type, ...rest }: OfflineDataToggleButtonProps) {
    // Until the status arrives the title counts as untracked, but the loading state below keeps
    // the button from being used.
    const { data: isTracked = false, isLoading } = useLocalGetIsMediaTracked(mediaId, type)
    const addition = useLocalAddTrackedMedia()
    const removal = useLocalRemoveTrackedMedia()
    const question = useConfirmationDialog({
        title: "Remove offline data",
        description: "This action will remove the offline data for this media entry. Are you sure you want to proceed?",
        onConfirm: () => removal.mutate({ mediaId, type }),
    })

    const label = isTracked ? "Remove offline data" : "Save locally"
    return (
        <>
            <NamedIconButton
                label={label}
                intent={isTracked ? "primary-subtle" : "gray-subtle"}
                icon={isTracked ? <CloudOff /> : <CloudDownload />}
                {...rest}
                loading={isLoading || addition.isPending || removal.isPending}
                onClick={() => (isTracked ? question.open() : addition.mutate({ media: [{ mediaId, type }] }))}
            />
            <ConfirmationDialog {...question} />
        </>
    )
}
