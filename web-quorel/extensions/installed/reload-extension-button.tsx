import { RotateCw } from "lucide-react"
import { useReloadExternalExtension } from "@/core/api/extension-management"
import type { Extension } from "@/core/records/extension"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { withExtensionId } from "./with-extension-id"

export function ReloadExtensionButton({ extension }: { extension?: Extension | null }) {
    const { mutate: reload, isPending } = useReloadExternalExtension()
    return (
        <NamedIconButton
            label="Reload"
            intent="gray-basic"
            size="sm"
            icon={<RotateCw />}
            disabled={isPending}
            onClick={() => withExtensionId(extension, (id) => reload({ id }))}
        />
    )
}
