import type { PluginModalState } from "@/core/records/plugin-modal"
import { Modal } from "@/ui/overlays/modal"
import { asText } from "../components/plugin-properties"
import { PluginTree } from "../components/plugin-tree"

export interface PluginModalDialogProps {
    isOpen: boolean
    onClose: () => void
    content: PluginModalState
    extensionId: string
}

export function PluginModalDialog({ isOpen, onClose, content, extensionId }: PluginModalDialogProps) {
    return (
        <Modal
            open={isOpen}
            onOpenChange={onClose}
            title={asText(content.title)}
            description={asText(content.description)}
            contentClass={asText(content.className)}
        >
            <PluginTree data={content.components} extensionId={extensionId} />
        </Modal>
    )
}
