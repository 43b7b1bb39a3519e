import type { ReactNode } from "react"
import { type PlayerControlIcon, VideoCoreControlButton } from "../buttons/control-button"
import { VideoCoreMenu } from "./menu"
import {
    PlayerMenuTitle,
    VideoCoreMenuSectionBody,
    VideoCoreMenuSubmenuBody,
    VideoCoreMenuSubSubmenuBody,
} from "./menu-parts"

interface SettingsMenuFrameProps {
    icons: PlayerControlIcon[]
    iconState?: string
    /** Rows of the top level. They also render their own section while it's open. */
    options: ReactNode
    /** Rows of the sections. They render their own subsection while it's open. */
    children: ReactNode
}

/** The settings menu's structure, shared by VideoCore and MpvCore. */
export function SettingsMenuFrame({ icons, iconState = "default", options, children }: SettingsMenuFrameProps) {
    return (
        <VideoCoreMenu
            name="settings"
            trigger={<VideoCoreControlButton icons={icons} state={iconState} aria-label="Settings" />}
        >
            <VideoCoreMenuSectionBody>
                <PlayerMenuTitle>Settings</PlayerMenuTitle>
                {options}
            </VideoCoreMenuSectionBody>
            <VideoCoreMenuSubmenuBody>{options}</VideoCoreMenuSubmenuBody>
            <VideoCoreMenuSubSubmenuBody>{children}</VideoCoreMenuSubSubmenuBody>
        </VideoCoreMenu>
    )
}
