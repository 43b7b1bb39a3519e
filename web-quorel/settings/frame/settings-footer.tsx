import { Heart } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import type { ServerStatus } from "@/core/records/server-status"
import { Button } from "@/ui/feedback/button"

const DONATION_PAGE = import.meta.env.VITE_DONATION_PAGE

export function SettingsFooter({ status: { version, versionName, os } }: { status: ServerStatus }) {
    const system = (os ?? "").replace(/^./, (letter) => letter.toUpperCase())
    return (
        <footer className="text-center text-muted text-xs">
            <p>
                <b className="font-semibold text-foreground">{version}</b> {versionName} • {system} • Quorel
            </p>
            {DONATION_PAGE && (
                <Button intent="gray-link" size="sm" leftIcon={<Heart />} onClick={() => openTab(DONATION_PAGE)}>
                    Donate
                </Button>
            )}
        </footer>
    )
}
