import { toast } from "@/core/browser/toast"
import type { Extension } from "@/core/records/extension"

export function withExtensionId(extension: Extension | null | undefined, act: (id: string) => void): void {
    if (extension?.id) act(extension.id)
    else toast.error("Extension has no ID")
}
