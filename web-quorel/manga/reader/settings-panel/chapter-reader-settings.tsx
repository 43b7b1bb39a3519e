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

/** The way to the reader's settings: a button, or a menu where there is little room. */
export function ChapterReaderSettings() {
    const [isOpen, setOpen] = useAtom(chapterReaderSettingsOpenAtom)
    const isNarrow = useIsNarrowWindow()
    useNarrowWindowMessage()
    // Back closes the reader with its settings open, and the next chapter opens without them.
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
                // The arrow keys scroll the settings. On the first of them, they would choose another reading mode.
                onOpenAutoFocus={(event) => {
                    event.preventDefault()
                    if (event.currentTarget instanceof HTMLElement) event.currentTarget.focus()
                }}
                // The pages take the next keys, not the button.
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
