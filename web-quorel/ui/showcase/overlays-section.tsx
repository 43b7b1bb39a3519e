/*
 * Shows modals, a drawer, a popover, a menu and tooltips, each opened from its own button. There
 * are two ways to open them. ControlledModal and SettingsDrawer keep an isOpen state, which their
 * button sets to true and which the overlay gets together with a setter. The others hand their
 * button over as the trigger and hold no open state here. Since each component has its own state,
 * opening one overlay doesn't set the state of another.
 */
import { AppWindow, Copy, Menu, MessageSquare, PanelRight, Pencil, Trash2 } from "lucide-react"
import { useState } from "react"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { Select } from "@/ui/fields/select"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { Separator } from "@/ui/layout/separator"
import { Drawer } from "@/ui/overlays/drawer"
import {
    DropdownMenu,
    DropdownMenuGroup,
    DropdownMenuItem,
    DropdownMenuLabel,
    DropdownMenuSeparator,
} from "@/ui/overlays/dropdown-menu"
import { Modal } from "@/ui/overlays/modal"
import { Popover } from "@/ui/overlays/popover"
import { Tooltip } from "@/ui/overlays/tooltip"
import { FILLER } from "@/ui/showcase/filler-copy"
import { ShowcaseGroup } from "@/ui/showcase/showcase-section"

export function OverlaysSection() {
    // The parentheses around the list of sides are needed, because "as const" can't be followed
    // directly by a method call. The assertion keeps the sides as literal types instead of plain
    // strings, so that a misspelt side can be caught by the type check. A side is also the key of
    // its tooltip, so list it only once.
    return (
        <>
            <div className="flex flex-wrap gap-2">
                <ControlledModal />
                <FormModal />
                <SettingsDrawer />
                <Popover
                    trigger={
                        <Button intent="gray-outline" leftIcon={<MessageSquare />}>
                            {FILLER.title}
                        </Button>
                    }
                    className="space-y-2 text-sm"
                >
                    <p className="font-bold">{FILLER.title}</p>
                    <p className="text-muted-highlight">{FILLER.longSentence}</p>
                    <Button intent="primary-subtle" size="xs" className="w-full">
                        Lorem
                    </Button>
                </Popover>
                <ActionsMenu />
            </div>
            <Separator />
            <ShowcaseGroup className="flex flex-wrap gap-2">
                {(["top", "right", "bottom"] as const).map((side) => (
                    <Tooltip
                        key={side}
                        side={side}
                        trigger={
                            <Button intent="gray-outline" size="sm">
                                {FILLER.title}
                            </Button>
                        }
                    >
                        {FILLER.title}
                    </Tooltip>
                ))}
            </ShowcaseGroup>
        </>
    )
}

function ControlledModal() {
    // The single source for whether the modal is open. The button sets it to true, while both
    // footer buttons and the modal itself can set it to false.
    const [isOpen, setIsOpen] = useState(false)
    // Passing the setter as onOpenChange lets the modal report its own requests to close. Without
    // it, isOpen would stay true after such a request, and only the footer buttons could close the
    // modal. The button is a sibling of the modal rather than its trigger, so it has to open it
    // through the state.
    return (
        <>
            <Button intent="primary-subtle" leftIcon={<AppWindow />} onClick={() => setIsOpen(true)}>
                {FILLER.title}
            </Button>
            <Modal
                open={isOpen}
                onOpenChange={setIsOpen}
                title={FILLER.title}
                description={FILLER.longSentence}
                footer={
                    <>
                        <Button intent="gray-outline" onClick={() => setIsOpen(false)}>
                            Lorem
                        </Button>
                        <Button intent="warning" onClick={() => setIsOpen(false)}>
                            Lorem
                        </Button>
                    </>
                }
            >
                <Alert intent="warning" title={FILLER.title} description={FILLER.longSentence} />
                <p className="text-muted-highlight text-sm">{FILLER.paragraph}</p>
            </Modal>
        </>
    )
}

function FormModal() {
    // The modal gets its button as a trigger, so no open state is needed here. The fields get
    // neither a value nor a handler, so what a user enters isn't known to this component. To use
    // the input, add state as FormsSection does. The option values must differ, as they identify
    // the choice.
    return (
        <Modal
            trigger={<Button intent="primary-outline">{FILLER.title}</Button>}
            title={FILLER.title}
            description={FILLER.shortSentence}
            footer={
                <Button intent="gray" size="sm">
                    Lorem
                </Button>
            }
        >
            <TextInput label={FILLER.title} placeholder={FILLER.placeholder} />
            <Select
                label={FILLER.title}
                options={[
                    { value: "1", label: "Lorem" },
                    { value: "2", label: "Ipsum" },
                    { value: "3", label: "Dolor" },
                ]}
            />
        </Modal>
    )
}

function SettingsDrawer() {
    // Works like the state in ControlledModal, but belongs to this drawer alone.
    const [isOpen, setIsOpen] = useState(false)
    // The footer buttons both just close the drawer; neither reads the fields. The switches get a
    // defaultValue, which is only a starting point: one starts on and the other off, and they
    // change independently. This differs from the switches of FormsSection, which share one value
    // and move together.
    return (
        <>
            <Button intent="success-subtle" leftIcon={<PanelRight />} onClick={() => setIsOpen(true)}>
                {FILLER.title}
            </Button>
            <Drawer
                open={isOpen}
                onOpenChange={setIsOpen}
                title={FILLER.title}
                description={FILLER.shortSentence}
                footer={
                    <>
                        <Button intent="gray-outline" onClick={() => setIsOpen(false)}>
                            Lorem
                        </Button>
                        <Button intent="success" onClick={() => setIsOpen(false)}>
                            Lorem
                        </Button>
                    </>
                }
            >
                <Switch label={FILLER.title} defaultValue={true} />
                <Switch label={FILLER.title} defaultValue={false} />
                <Select
                    label={FILLER.title}
                    options={[
                        { value: "fade", label: "Lorem" },
                        { value: "slide", label: "Ipsum" },
                        { value: "none", label: "Dolor" },
                    ]}
                />
            </Drawer>
        </>
    )
}

function ActionsMenu() {
    // The menu takes its button as a trigger and keeps no open state here. The items have no
    // handlers, so choosing one runs no code of this component. The last item sets its danger
    // colour for the focused state as well, so that a focus style with another text colour doesn't
    // replace it while the item is highlighted. An icon is placed before the text as a plain child
    // of its item.
    return (
        <DropdownMenu
            trigger={
                <Button intent="gray-outline" leftIcon={<Menu />}>
                    {FILLER.title}
                </Button>
            }
        >
            <DropdownMenuLabel>{FILLER.title}</DropdownMenuLabel>
            <DropdownMenuItem>
                <Pencil />
                {FILLER.title}
            </DropdownMenuItem>
            <DropdownMenuItem>
                <Copy />
                {FILLER.title}
            </DropdownMenuItem>
            <DropdownMenuSeparator />
            <DropdownMenuGroup>
                <DropdownMenuItem className="text-danger focus:text-danger">
                    <Trash2 />
                    {FILLER.title}
                </DropdownMenuItem>
            </DropdownMenuGroup>
        </DropdownMenu>
    )
}
