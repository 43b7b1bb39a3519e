/*
 * Binds the player's nested menus to three shared atoms: the open menu, the open section and the
 * open sub-section. Options write the section or sub-section atom, and the three bodies read them
 * to decide which level is visible. The parts therefore need no props from each other, but they
 * have to be rendered under the same atom scope.
 */
import { useAtom, useAtomValue, useSetAtom } from "jotai"
import type { ReactNode } from "react"
import {
    videoCoreContainerElementAtom,
    videoCoreFullscreenAtom,
    videoCoreOpenMenuAtom,
    videoCoreOpenMenuSectionAtom,
    videoCoreOpenMenuSubSectionAtom,
} from "@/core/state/video-core-ui"
import { PlayerMenu, type PlayerMenuProps } from "../controls/player-menu"
import {
    PlayerMenuOption,
    type PlayerMenuOptionProps,
    PlayerMenuSubOption,
    type PlayerMenuSubOptionProps,
} from "../controls/player-menu-option"
import { PlayerMenuSectionBody, PlayerMenuSubmenuBody, PlayerMenuSubSubmenuBody } from "../controls/player-menu-parts"

type VideoCoreMenuProps = Pick<
    PlayerMenuProps,
    "name" | "trigger" | "children" | "className" | "sideOffset" | "isDrawer"
>

/**
 * One atom holds the open menu, so opening a second menu replaces the value of the first. The menu
 * gets only setters for the two deeper levels, because the bodies read those values themselves.
 */
export function VideoCoreMenu(props: VideoCoreMenuProps) {
    const [openMenu, setOpenMenu] = useAtom(videoCoreOpenMenuAtom)
    // The hooks inside this JSX run in each render. An early return above them would break React's
    // hook order.
    return (
        <PlayerMenu
            {...props}
            openMenu={openMenu}
            onOpenMenuChange={setOpenMenu}
            onOpenSectionChange={useSetAtom(videoCoreOpenMenuSectionAtom)}
            onOpenSubSectionChange={useSetAtom(videoCoreOpenMenuSubSectionAtom)}
            isFullscreen={useAtomValue(videoCoreFullscreenAtom)}
            containerElement={useAtomValue(videoCoreContainerElementAtom)}
        />
    )
}

export function VideoCoreMenuSectionBody({ children }: { children: ReactNode }) {
    const openSection = useAtomValue(videoCoreOpenMenuSectionAtom)
    // The top level shows only while no section is open. An empty string counts as closed too.
    return <PlayerMenuSectionBody show={!openSection}>{children}</PlayerMenuSectionBody>
}

export function VideoCoreMenuSubmenuBody({ children }: { children: ReactNode }) {
    const openSection = useAtomValue(videoCoreOpenMenuSectionAtom)
    const openSubSection = useAtomValue(videoCoreOpenMenuSubSectionAtom)
    // The middle level needs an open section and no open sub-section. With section "Subtitles" and
    // no sub-section this body shows, and choosing a sub-section hides it again.
    return <PlayerMenuSubmenuBody show={!!openSection && !openSubSection}>{children}</PlayerMenuSubmenuBody>
}

export function VideoCoreMenuSubSubmenuBody({ children }: { children: ReactNode }) {
    const openSubSection = useAtomValue(videoCoreOpenMenuSubSectionAtom)
    // This looks at the sub-section alone. One left set after its section has closed would show
    // this body together with the top level.
    return <PlayerMenuSubSubmenuBody show={!!openSubSection}>{children}</PlayerMenuSubSubmenuBody>
}

export function VideoCoreMenuOption(props: Omit<PlayerMenuOptionProps, "openSection" | "onOpenSectionChange">) {
    const [openSection, setOpenSection] = useAtom(videoCoreOpenMenuSectionAtom)
    return <PlayerMenuOption {...props} openSection={openSection} onOpenSectionChange={setOpenSection} />
}

export function VideoCoreMenuSubOption(
    props: Omit<PlayerMenuSubOptionProps, "openSection" | "openSubSection" | "onOpenSubSectionChange">,
) {
    // A sub-option reads the open section but can change only the sub-section.
    const [openSubSection, setOpenSubSection] = useAtom(videoCoreOpenMenuSubSectionAtom)
    return (
        <PlayerMenuSubOption
            {...props}
            openSection={useAtomValue(videoCoreOpenMenuSectionAtom)}
            openSubSection={openSubSection}
            onOpenSubSectionChange={setOpenSubSection}
        />
    )
}
