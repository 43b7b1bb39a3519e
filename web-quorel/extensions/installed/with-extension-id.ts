import { toast } from "@/core/browser/toast"
import type { Extension } from "@/core/records/extension"

/** For what can only be asked of an extension that has an id. */
export function withExtensionId(extension: Extension | null | undefined, act: (id: string) => void): void {
    if (extension?.id) act(extension.id)
    else toast.error("Extension has no ID")
}
