import { useAtom } from "jotai"
import { Fullscreen, PanelBottomClose, PanelBottomOpen, Settings } from "lucide-react"
import { useEffect } from "react"
import { IconButton } from "@/ui/feedback/button"
import { Drawer } from "@/ui/overlays/drawer"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { mangaReaderBarHiddenAtom } from "../reader-view-state"
import { useIsNarrowWindow } from "../reading-mode"
import { KeySettings } from "./key-settings"
import { PageLayoutSettings } from "./page-layout-settings"
import { PageLookSettings } from "./page-look-settings"
import { chapterReaderSettingsOpenAtom } from "./reader-settings-open"
import { useNarrowWindowMessage } from "./reading-mode-choice"

/**
 * The reader's settings, and a button that opens them. In narrow windows, the button opens a menu that includes the
 * settings.
 */
export function ChapterReaderSettings() {
    const [isOpen, setOpen] = useAtom(chapterReaderSettingsOpenAtom)
    const isNarrow = useIsNarrowWindow()
    useNarrowWindowMessage()
    // Close the settings together with the reader, so that they aren't open when the reader opens again.
    useEffect(() => () => setOpen(false), [setOpen])
    return (
        <>
            <ReaderMenu onOpenSettings={() => setOpen(true)} />
            <IconButton
                aria-label="Settings"
                intent="gray-basic"
                size="sm"
                icon={<Settings />}
                className="hidden lg:flex"
                onClick={() => setOpen(true)}
            />
            <Drawer
                title="Settings"
                size="lg"
                open={isOpen}
                onOpenChange={setOpen}
                // Focus the drawer, so that the arrow keys scroll the settings. If the first setting had focus, the
                // arrow keys would change the reading mode.
                onOpenAutoFocus={(event) => {
                    event.preventDefault()
                    if (event.currentTarget instanceof HTMLElement) event.currentTarget.focus()
                }}
                // Don't return focus to the button, so that key presses control the pages.
                onCloseAutoFocus={(event) => event.preventDefault()}
            >
                <PageLayoutSettings />
                <PageLookSettings />
                {!isNarrow && <KeySettings />}
            </Drawer>
        </>
    )
}

function ReaderMenu({ onOpenSettings }: { onOpenSettings: () => void }) {
    const [isBarHidden, setBarHidden] = useAtom(mangaReaderBarHiddenAtom)
    return (
        <DropdownMenu
            trigger={
                <IconButton
                    aria-label="Reader menu"
                    intent="gray-basic"
                    size="sm"
                    icon={<Settings />}
                    className="lg:hidden"
                />
            }
        >
            <DropdownMenuItem onSelect={onOpenSettings}>
                <Settings aria-hidden="true" /> Open settings
            </DropdownMenuItem>
            <DropdownMenuItem onSelect={toggleFullscreen}>
                <Fullscreen aria-hidden="true" /> Toggle fullscreen
            </DropdownMenuItem>
            <DropdownMenuItem onSelect={() => setBarHidden(!isBarHidden)}>
                {isBarHidden ? <PanelBottomOpen aria-hidden="true" /> : <PanelBottomClose aria-hidden="true" />}
                {isBarHidden ? "Show" : "Hide"} bar
            </DropdownMenuItem>
        </DropdownMenu>
    )
}

function toggleFullscreen(): void {
    void (document.fullscreenElement ? document.exitFullscreen() : document.documentElement.requestFullscreen())
}
