/*
 * Wraps cmdk's parts with the client's styles and builds a command menu that works inline or in a
 * modal. `Command` puts the class overrides it receives into a context, and each part reads its
 * own from there, joining the base style, the root's override and its own class in that order.
 * cmdk keeps the search text and the selection, so its parts must be rendered inside a `Command`.
 * `CommandDialog` puts the same root into a `Modal` and turns cmdk's filtering off.
 */
import { cva } from "class-variance-authority"
import { Command as CommandPrimitive } from "cmdk"
import { Search } from "lucide-react"
import {
    type ComponentProps,
    createContext,
    type ReactNode,
    type RefObject,
    useContext,
    useEffect,
    useImperativeHandle,
    useRef,
} from "react"
import { INPUT_STYLES } from "@/ui/fields/input-parts"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { Modal, type ModalProps } from "@/ui/overlays/modal"

/**
 * cmdk renders the group headings itself, so they can only be styled from the group, through their
 * `cmdk-group-heading` attribute. The disabled styles test for the value "true", so an item with
 * `data-disabled="false"` stays clickable.
 */
export const COMMAND_STYLES = defineStyles({
    root: cva("UI-Command__root flex size-full flex-col overflow-hidden rounded-xl bg-paper"),
    inputContainer: cva("UI-Command__input flex shrink-0 items-center gap-2.5 border-b px-3 py-1"),
    inputIcon: cva("UI-Command__inputIcon size-5 shrink-0 opacity-50"),
    list: cva("UI-Command__list max-h-[300px] scroll-py-1 overflow-y-auto overflow-x-hidden"),
    empty: cva("UI-Command__empty py-6 text-center text-muted text-sm"),
    group: cva(
        "UI-Command__group overflow-hidden p-1 **:[[cmdk-group-heading]]:px-3 **:[[cmdk-group-heading]]:py-1.5 **:[[cmdk-group-heading]]:font-medium **:[[cmdk-group-heading]]:text-muted **:[[cmdk-group-heading]]:text-xs",
    ),
    separator: cva("UI-Command__separator -mx-1 h-px bg-border"),
    item: cva(
        "UI-Command__item flex min-h-9 cursor-pointer select-none items-center rounded-lg px-3 py-1.5 text-sm outline-none aria-selected:bg-subtle-highlight data-[disabled=true]:pointer-events-none data-[disabled=true]:opacity-50 [&_svg]:pointer-events-none [&_svg]:size-4 [&_svg]:shrink-0",
    ),
    itemIconContainer: cva("UI-Command__itemIconContainer mr-3 w-4 shrink-0"),
    shortcut: cva("UI-Command__shortcut ml-auto pl-4 text-muted text-xs tracking-widest"),
})

/**
 * These selectors reach the parts through their cmdk attributes. The wide right padding of the
 * input row keeps the search field clear of the close button in the dialog's corner. Only groups
 * that follow a visible group lose their top padding, so the first visible group keeps it even if
 * hidden groups precede it.
 */
const COMMAND_DIALOG_STYLES = defineStyles({
    content: cva("UI-CommandDialog__content overflow-hidden p-0"),
    command: cva(
        "UI-CommandDialog__command bg-transparent **:[[cmdk-group-heading]]:px-2 **:[[cmdk-group-heading]]:text-muted **:[[cmdk-group]]:px-2 **:[[cmdk-input-wrapper]]:pr-14 **:[[cmdk-input-wrapper]_svg]:size-5 **:[[cmdk-input]]:h-12 **:[[cmdk-item]]:p-2 [&_[cmdk-group]:not([hidden])~[cmdk-group]]:pt-0 [&_[cmdk-group]:not([hidden])~[cmdk-group]]:pb-2",
    ),
})

/** Classes that the root passes to its parts. */
interface CommandClasses {
    inputContainerClass?: string
    inputIconClass?: string
    listClass?: string
    emptyClass?: string
    groupClass?: string
    separatorClass?: string
    itemClass?: string
    /**
     * `CommandItem` has a prop of the same name. Both classes apply, with the item's own after
     * this one.
     */
    itemIconContainerClass?: string
    shortcutClass?: string
}

/**
 * The empty default lets a part read its class without a provider, which matters for
 * `CommandShortcut`, a plain span that also works outside a `Command`.
 */
const CommandClassesContext = createContext<CommandClasses>({})

export type CommandProps = ComponentProps<typeof CommandPrimitive> & CommandClasses

/** A searchable list of choices. The focus stays in the search field while the arrow keys move the selection. */
export function Command({
    inputContainerClass,
    inputIconClass,
    listClass,
    emptyClass,
    groupClass,
    separatorClass,
    itemClass,
    itemIconContainerClass,
    shortcutClass,
    className,
    ...rest
}: CommandProps) {
    // These props are taken out of `rest` so that they don't end up as unknown attributes on
    // cmdk's root element.
    const classes = {
        inputContainerClass,
        inputIconClass,
        listClass,
        emptyClass,
        groupClass,
        separatorClass,
        itemClass,
        itemIconContainerClass,
        shortcutClass,
    }
    // `loop` comes before `rest`, so a caller can stop the selection from wrapping around with
    // `loop={false}`. `className` comes after it because it already includes the caller's class.
    return (
        <CommandClassesContext value={classes}>
            <CommandPrimitive loop {...rest} className={cn(COMMAND_STYLES.root(), className)} />
        </CommandClassesContext>
    )
}

export type CommandInputProps = ComponentProps<typeof CommandPrimitive.Input> &
    Pick<CommandClasses, "inputContainerClass" | "inputIconClass">

/**
 * `className` styles the input itself, while the other two classes are for the surrounding row and
 * its icon. `disabled` is taken out of `rest` because the input's style needs it as well.
 */
export function CommandInput({
    disabled = false,
    inputContainerClass,
    inputIconClass,
    className,
    ...rest
}: CommandInputProps) {
    const classes = useContext(CommandClassesContext)
    // `COMMAND_DIALOG_STYLES` finds this row by its `cmdk-input-wrapper` attribute. Without it,
    // the dialog's padding and icon size would no longer apply.
    return (
        <div
            cmdk-input-wrapper=""
            className={cn(
                COMMAND_STYLES.inputContainer(),
                "cmdk-input-wrapper",
                classes.inputContainerClass,
                inputContainerClass,
            )}
        >
            <Search
                aria-hidden="true"
                className={cn(COMMAND_STYLES.inputIcon(), classes.inputIconClass, inputIconClass)}
            />
            <CommandPrimitive.Input
                {...rest}
                disabled={disabled}
                className={cn(INPUT_STYLES.root({ size: "sm", intent: "unstyled", isDisabled: disabled }), className)}
            />
        </div>
    )
}

export function CommandList({ className, ref, ...rest }: ComponentProps<typeof CommandPrimitive.List>) {
    const { listClass } = useContext(CommandClassesContext)
    const list = useRef<HTMLDivElement>(null)
    // The list needs a ref of its own for the observer, so the caller's ref, whether an object or
    // a function, is given the same element here.
    useImperativeHandle(ref, () => list.current as HTMLDivElement, [])
    useSelectionInView(list)
    return <CommandPrimitive.List {...rest} ref={list} className={cn(COMMAND_STYLES.list(), listClass, className)} />
}

/**
 * Scrolls the selected item into view. cmdk doesn't do this for items that are selected with the pointer, but these may
 * also be partly hidden.
 */
function useSelectionInView(list: RefObject<HTMLElement | null>): void {
    useEffect(() => {
        // Moving the selection from one item to another changes `aria-selected` on both. The check
        // uses the current value, so only an item that is still selected when the batch arrives is
        // scrolled to.
        const observer = new MutationObserver((changes) => {
            for (const { target } of changes) {
                if (target instanceof Element && target.getAttribute("aria-selected") === "true") {
                    // "nearest" scrolls as little as possible and not at all if the item is fully
                    // visible, so the list doesn't jump under the pointer. The list's
                    // `scroll-py-1` leaves a small gap at the edge.
                    target.scrollIntoView({ block: "nearest" })
                }
            }
        })
        // Only later changes of the attribute are reported. An item that is added already selected
        // doesn't cause a scroll here.
        if (list.current) observer.observe(list.current, { subtree: true, attributeFilter: ["aria-selected"] })
        return () => observer.disconnect()
    }, [list])
}

/**
 * cmdk renders this only while it counts no matching items. With filtering off, every rendered
 * item counts, so the message appears once the caller renders none.
 */
export function CommandEmpty({ className, ...rest }: ComponentProps<typeof CommandPrimitive.Empty>) {
    const { emptyClass } = useContext(CommandClassesContext)
    return <CommandPrimitive.Empty {...rest} className={cn(COMMAND_STYLES.empty(), emptyClass, className)} />
}

export function CommandGroup({ className, ...rest }: ComponentProps<typeof CommandPrimitive.Group>) {
    const { groupClass } = useContext(CommandClassesContext)
    return <CommandPrimitive.Group {...rest} className={cn(COMMAND_STYLES.group(), groupClass, className)} />
}

/**
 * cmdk hides separators while there is search text, unless `alwaysRender` is set.
 */
export function CommandSeparator({ className, ...rest }: ComponentProps<typeof CommandPrimitive.Separator>) {
    const { separatorClass } = useContext(CommandClassesContext)
    return (
        <CommandPrimitive.Separator {...rest} className={cn(COMMAND_STYLES.separator(), separatorClass, className)} />
    )
}

export type CommandItemProps = ComponentProps<typeof CommandPrimitive.Item> &
    Pick<CommandClasses, "itemIconContainerClass"> & { leftIcon?: ReactNode }

/**
 * `value`, `disabled` and `onSelect` reach cmdk through `rest`. An item rendered with the ID "a"
 * must be looked up as `[data-item-id="a"]`, not by its DOM ID.
 */
export function CommandItem({ id, leftIcon, itemIconContainerClass, className, children, ...rest }: CommandItemProps) {
    const classes = useContext(CommandClassesContext)
    return (
        <CommandPrimitive.Item
            {...rest}
            // cmdk overwrites `id`, so the caller's ID is stored here.
            data-item-id={id}
            className={cn(COMMAND_STYLES.item(), classes.itemClass, className)}
        >
            {leftIcon && (
                <span
                    className={cn(
                        COMMAND_STYLES.itemIconContainer(),
                        classes.itemIconContainerClass,
                        itemIconContainerClass,
                    )}
                >
                    {leftIcon}
                </span>
            )}
            {children}
        </CommandPrimitive.Item>
    )
}

/**
 * Only displays a key hint at the right end of an item. It doesn't bind the key.
 */
export function CommandShortcut({ className, ...rest }: ComponentProps<"span">) {
    const { shortcutClass } = useContext(CommandClassesContext)
    return <span {...rest} className={cn(COMMAND_STYLES.shortcut(), shortcutClass, className)} />
}

export type CommandDialogProps = ModalProps & {
    commandClass?: string
    commandProps?: CommandProps
}

/** A command menu in a dialog. It doesn't filter its items by default, so the caller must do this. */
export function CommandDialog({
    contentClass,
    closeClass,
    commandClass,
    commandProps,
    children,
    ...rest
}: CommandDialogProps) {
    // `shouldFilter` comes before `commandProps`, so `{ shouldFilter: true }` turns filtering on.
    // An explicit `undefined` does too, as cmdk only skips filtering for `false`. The class in
    // `commandProps` is merged again below, since `className` would otherwise replace it.
    return (
        <Modal
            {...rest}
            contentClass={cn(COMMAND_DIALOG_STYLES.content(), contentClass)}
            closeClass={cn("top-3 right-3", closeClass)}
        >
            <Command
                shouldFilter={false}
                {...commandProps}
                className={cn(COMMAND_DIALOG_STYLES.command(), commandClass, commandProps?.className)}
            >
                {children}
            </Command>
        </Modal>
    )
}
