import { useAtom } from "jotai"
import { House } from "lucide-react"
import { useIsMobile } from "@/core/browser/window-width"
import { useThemeSettings } from "@/core/state/theme-settings"
import { Modal } from "@/ui/overlays/modal"
import { homeSettingsModalOpenAtom } from "../home/home-settings-modal-state"
import { HomeLayoutEditor } from "./home-layout-editor"
import { LibrarySourceSwitch } from "./library-source-switch"

/** Dialog for the home screen's layout and the library's source. */
export function HomeSettingsModal() {
    const [isOpen, setOpen] = useAtom(homeSettingsModalOpenAtom)
    const { enableBlurringEffects } = useThemeSettings()
    const { isMobile } = useIsMobile()
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title={
                <span className="inline-flex items-center gap-2.5">
                    <House className="size-5 text-muted" />
                    Home
                </span>
            }
            contentClass="max-w-5xl gap-8 sm:p-8"
            overlayClass={enableBlurringEffects ? "bg-gray-950/70 backdrop-blur-sm" : undefined}
        >
            <LibrarySourceSwitch />
            {!isMobile && <HomeLayoutEditor />}
        </Modal>
    )
}
