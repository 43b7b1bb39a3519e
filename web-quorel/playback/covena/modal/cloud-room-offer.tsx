import { Cloud } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { Tooltip } from "@/ui/overlays/tooltip"
import { CovenaSection } from "./covena-section"
import type { CovenaAction } from "./use-covena-actions"

export function CloudRoomOffer({ create }: { create: CovenaAction }) {
    const confirmation = useConfirmationDialog({
        title: "Create a Cloud Room",
        description:
            "By continuing, you agree to broadcast your playback state through Tovarin's servers to sync with peers while the room is active. You are limited to 10 rooms per day and 4 peers per room (subject to change).",
        actionIntent: "white-subtle",
        onConfirm: create.run,
    })
    return (
        <CovenaSection title="Cloud Room">
            <p className="text-muted-highlight text-sm">
                Cloud Rooms use Tovarin's API to enable hosting watch parties without exposing your server to the
                internet.
            </p>
            <Tooltip
                trigger={
                    <Button
                        intent="gray-subtle"
                        leftIcon={<Cloud />}
                        loading={create.isPending}
                        onClick={confirmation.open}
                    >
                        {create.isPending ? "Creating..." : "Create a Cloud Room"}
                    </Button>
                }
            >
                You will automatically join the room.
            </Tooltip>
            <ConfirmationDialog {...confirmation} />
        </CovenaSection>
    )
}
