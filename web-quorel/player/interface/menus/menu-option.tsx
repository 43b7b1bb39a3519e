import { useAtom, useAtomValue } from "jotai"
import { ChevronLeft, ChevronRight } from "lucide-react"
import type { ComponentType, ReactNode } from "react"
import { videoCoreOpenMenuSectionAtom, videoCoreOpenMenuSubSectionAtom } from "@/core/state/video-core-ui"
import { PlayerMenuBody } from "./menu-parts"

interface OptionProps {
    title: string
    icon?: ComponentType<{ className?: string }>
    /** Called when the row is clicked. If set, the row doesn't open a section. */
    onClick?: () => void
    /** Short text for the current setting. */
    value?: ReactNode
    /** Content of the section that the row opens. */
    children?: ReactNode
}

export interface PlayerMenuOptionProps extends OptionProps {
    openSection: string | null
    onOpenSectionChange: (section: string | null) => void
}

/** A row at the menu's top level. While its section is open, it renders the section instead. */
export function PlayerMenuOption({ openSection, onOpenSectionChange, ...option }: PlayerMenuOptionProps) {
    if (openSection === null) {
        return <Row {...option} element="menu-option" onOpen={() => onOpenSectionChange(option.title)} />
    }
    if (openSection !== option.title) return null
    return <Section {...option} element="menu-section" onClose={() => onOpenSectionChange(null)} />
}

export interface PlayerMenuSubOptionProps extends OptionProps {
    /** Title of the section that contains the row. */
    parentId: string
    openSection: string | null
    openSubSection: string | null
    onOpenSubSectionChange: (subSection: string | null) => void
}

/** A row inside a section. While its subsection is open, it renders the subsection instead. */
export function PlayerMenuSubOption({
    parentId,
    openSection,
    openSubSection,
    onOpenSubSectionChange,
    ...option
}: PlayerMenuSubOptionProps) {
    const key = `${parentId}::${option.title}`
    if (openSubSection === null) {
        if (openSection === null) return null
        return <Row {...option} element="menu-sub-option" onOpen={() => onOpenSubSectionChange(key)} />
    }
    if (openSubSection !== key) return null
    return <Section {...option} element="menu-sub-section" onClose={() => onOpenSubSectionChange(null)} />
}

export function VideoCoreMenuOption(props: Omit<PlayerMenuOptionProps, "openSection" | "onOpenSectionChange">) {
    const [openSection, setOpenSection] = useAtom(videoCoreOpenMenuSectionAtom)
    return <PlayerMenuOption {...props} openSection={openSection} onOpenSectionChange={setOpenSection} />
}

export function VideoCoreMenuSubOption(
    props: Omit<PlayerMenuSubOptionProps, "openSection" | "openSubSection" | "onOpenSubSectionChange">,
) {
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

const ROW = "flex h-10 w-full cursor-pointer items-center text-left font-medium text-sm focus-ring"

function Row({
    title,
    icon: Icon,
    value,
    onClick,
    element,
    onOpen,
}: OptionProps & { element: string; onOpen: () => void }) {
    return (
        <button
            type="button"
            data-vc-element={element}
            className={`${ROW} rounded-lg px-2 transition-colors hover:bg-white/10 active:bg-white/14`}
            onClick={() => (onClick ?? onOpen)()}
        >
            <span className="w-8 shrink-0 text-white/80 text-xl">{Icon && <Icon />}</span>
            <span className="flex-1 truncate">{title}</span>
            {value && <span className="mr-2 shrink-0 text-[0.8125rem] text-white/65 tabular-nums">{value}</span>}
            <ChevronRight className="size-4 shrink-0 text-white/50" />
        </button>
    )
}

function Section({ title, children, element, onClose }: OptionProps & { element: string; onClose: () => void }) {
    return (
        <div data-vc-element={element}>
            <button
                type="button"
                data-vc-element={`${element}-close`}
                className={`${ROW} mb-2 gap-2 border-white/10 border-b transition-colors hover:text-white/70`}
                onClick={() => onClose()}
            >
                <ChevronLeft className="size-5 text-white/50" />
                {title}
            </button>
            <PlayerMenuBody>{children}</PlayerMenuBody>
        </div>
    )
}
