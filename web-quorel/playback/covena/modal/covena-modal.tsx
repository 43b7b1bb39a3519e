import { useAtom, useAtomValue } from "jotai"
import { RefreshCw, Settings, Users } from "lucide-react"
import { BUTTON_STYLES, Button, ICON_BUTTON_STYLES } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { GlowingEffect } from "@/ui/media/glowing-effect"
import { AppLink } from "@/ui/navigation/app-link"
import { Modal } from "@/ui/overlays/modal"
import { isBuiltInPlayerOpenAtom } from "../../streams/stream-state"
import { covenaModalOpenAtom, useCovenaStatus } from "../covena-state"
import { CovenaHostSection } from "./covena-host-section"
import { CovenaPeerSection } from "./covena-peer-section"
import { type CovenaAction, useCovenaActions } from "./use-covena-actions"
import { WatchPartySection } from "./watch-party-section"

/** Shows this server's connections to other servers, and their watch party. */
export function CovenaModal({ requestStatus }: { requestStatus: () => void }) {
    const [isOpen, setOpen] = useAtom(covenaModalOpenAtom)
    const status = useCovenaStatus()
    const actions = useCovenaActions(requestStatus)
    const isPlayerOpen = useAtomValue(isBuiltInPlayerOpenAtom)
    // Close the dialog when the built-in player opens, for example because the host has started a video, which the
    // dialog would cover.
    useUpdateEffect(() => {
        if (isPlayerOpen) setOpen(false)
    }, [isPlayerOpen])
    const isLinked = status?.isHost || status?.isConnectedToHost
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title={
                <span className="flex items-center gap-2.5">
                    <Users aria-hidden="true" className="size-5 text-muted" />
                    Covena
                </span>
            }
            headerClass="pr-20 pl-0 text-left"
            contentClass="max-w-xl gap-6"
        >
            <GlowingEffect
                variant="classic"
                disabled={false}
                glow
                spread={40}
                proximity={64}
                inactiveZone={0.01}
                className="opacity-50"
            />
            <SettingsLink onFollow={() => setOpen(false)} />
            {status === undefined && <LoadingSpinner />}
            {status !== undefined && !isLinked && (
                <div className="space-y-1 rounded-xl border border-dashed px-4 py-8 text-center text-sm">
                    <p className="font-semibold">Covena is not active</p>
                    <p className="text-muted">Configure Covena in settings to connect to a host or start hosting</p>
                </div>
            )}
            {!status?.isHost && <ReconnectButton {...actions.reconnect} />}
            {status?.isHost && <CovenaHostSection status={status} actions={actions} />}
            {isLinked && !status?.isHost && <CovenaPeerSection host={status?.hostConnectionStatus} />}
            {isLinked && <WatchPartySection actions={actions} />}
        </Modal>
    )
}

function SettingsLink({ onFollow }: { onFollow: () => void }) {
    return (
        <AppLink
            href="/settings?tab=covena"
            aria-label="Covena settings"
            onClick={onFollow}
            className={cn(
                BUTTON_STYLES.root({ intent: "gray-basic" }),
                ICON_BUTTON_STYLES.root({ size: "sm", rounded: true }),
                "absolute top-4 right-14",
            )}
        >
            <Settings className="size-4.5" />
        </AppLink>
    )
}

function ReconnectButton({ run, isPending }: CovenaAction) {
    return (
        <Button intent="gray-subtle" className="w-fit" leftIcon={<RefreshCw />} loading={isPending} onClick={run}>
            {isPending ? "Reconnecting..." : "Reconnect"}
        </Button>
    )
}
