import { Code } from "lucide-react"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

export function ExtensionCodeButton({ onClick }: { onClick: () => void }) {
    return (
        <NamedIconButton
            label="Code"
            intent="gray-basic"
            size="sm"
            icon={<Code />}
            aria-haspopup="dialog"
            onClick={onClick}
        />
    )
}
