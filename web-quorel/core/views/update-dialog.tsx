import { ArrowRight, ExternalLink } from "lucide-react"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { AppLink } from "@/ui/navigation/app-link"
import { Modal, type ModalProps } from "@/ui/overlays/modal"
import { toWebAddress } from "../browser/web-address"
import type { LatestUpdate } from "../records/app-update"

type UpdateDialogProps = ModalProps & { update: LatestUpdate | null | undefined }

/** A dialog that announces a new release. Its children appear below the version numbers. */
export function UpdateDialog({ update, ...modal }: UpdateDialogProps) {
    return (
        <Modal
            contentClass="max-w-2xl"
            title="A new update is available!"
            description={
                <p className="flex items-center justify-center gap-2 tabular-nums sm:justify-start">
                    {update?.current_version}
                    <ArrowRight aria-label="to" className="size-4" />
                    <strong className="text-brand-200">{update?.release?.version}</strong>
                </p>
            }
            {...modal}
        />
    )
}

export function ReleasePageLink({ release }: { release: LatestUpdate["release"] }) {
    const address = toWebAddress(release?.html_url)
    if (!address) return null
    return (
        <AppLink href={address} target="_blank" className={BUTTON_STYLES.root({ intent: "gray-subtle" })}>
            See on GitHub
            <ExternalLink className="ml-2" />
        </AppLink>
    )
}
