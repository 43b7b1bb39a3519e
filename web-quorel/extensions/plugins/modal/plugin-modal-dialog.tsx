import type { PluginModalContent } from "@/core/records/plugin-modal"
import { Modal } from "@/ui/overlays/modal"
import { PluginTree } from "../components/plugin-tree"

export interface PluginModalDialogProps {
    isOpen: boolean
    onClose: () => void
    content: PluginModalContent
    extensionId: string
}

export function PluginModalDialog({ isOpen, onClose, content, extensionId }: PluginModalDialogProps) {
    return (
        <Modal
            open={isOpen}
            onOpenChange={onClose}
            title={content.title}
            description={content.description}
            contentClass={content.className}
        >
            <PluginTree data={content.components} extensionId={extensionId} />
        </Modal>
    )
}
