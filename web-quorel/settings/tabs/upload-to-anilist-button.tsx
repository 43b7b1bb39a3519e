import { CloudUpload } from "lucide-react"
import { useLocalSyncSimulatedDataToAnilist } from "@/core/api/offline-sync"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"

/** A button that uploads Tovarin's local lists to the user's AniList account, after confirmation. */
export function UploadToAnilistButton({ children = "Upload to AniList" }: { children?: string }) {
    const hasAccount = useServerStatus()?.user?.isSimulated !== true
    const { mutate: upload, isPending } = useLocalSyncSimulatedDataToAnilist()
    const question = useConfirmationDialog({
        title: "Upload to AniList",
        description:
            "This will upload your local Tovarin collection to your AniList account. Are you sure you want to proceed?",
        actionText: "Upload",
        actionIntent: "primary",
        onConfirm: () => upload(),
    })
    return (
        <>
            <Button
                intent="gray-subtle"
                size="sm"
                leftIcon={<CloudUpload />}
                disabled={!hasAccount}
                loading={isPending}
                onClick={question.open}
            >
                {children}
            </Button>
            <ConfirmationDialog {...question} />
        </>
    )
}
