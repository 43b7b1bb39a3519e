import { toast } from "@/core/browser/toast"
import type { Extension } from "@/core/records/extension"

/** Calls `act` with the extension's id, or shows an error if it has none. */
export function withExtensionId(extension: Extension | null | undefined, act: (id: string) => void): void {
    if (extension?.id) act(extension.id)
    else toast.error("Extension has no ID")
}
