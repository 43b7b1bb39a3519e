import { ExternalLink } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import type { OnlineStreamSearchResult } from "@/core/records/onlinestream"
import { languageOf } from "@/ui/media/media-text"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

interface ManualMatchResultProps {
    result: OnlineStreamSearchResult
    onChoose: () => void
}

export function ManualMatchResult({ result: { title, url }, onChoose }: ManualMatchResultProps) {
    const page = toWebAddress(url)
    return (
        <li className="flex items-center gap-2">
            <button
                type="button"
                lang={languageOf(title)}
                onClick={onChoose}
                className="min-w-0 flex-1 cursor-pointer rounded-md px-3 py-2 text-left transition-colors focus-ring hover:bg-subtle-highlight"
            >
                {title}
            </button>
            {page && (
                <NamedIconButton
                    label="Open in browser"
                    icon={<ExternalLink />}
                    size="sm"
                    intent="gray-basic"
                    onClick={() => openTab(page)}
                />
            )}
        </li>
    )
}
