/*
 * Renders a dialog panel that slides in from one edge of the window, or fills the window. One open
 * state drives both the Radix dialog and a shared atom that holds the ids of the open drawers, so
 * other code can tell which drawers are open. The look comes from class variants, while the gap
 * around a floating drawer comes from inline styles, because it depends on the height of the title
 * bar. The panel itself is left to `DialogPanel`, which gets the styles and the portal container
 * from here.
 */
import { cva, type VariantProps } from "class-variance-authority"
import { useSetAtom } from "jotai"
import { Dialog } from "radix-ui"
import { type ReactElement, useEffect, useId } from "react"
import { openDrawersAtom } from "@/core/state/open-drawers"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { DIALOG_PANEL_LOOK, DialogPanel, type DialogPanelProps } from "@/ui/overlays/dialog-panel"
import { useOpenState } from "@/ui/overlays/open-state"
import { usePortalContainer } from "@/ui/overlays/portal-container"

/**
 * Shared by the `bottom` and `mangaReader` sides, which both enter and leave through the bottom
 * edge.
 */
const FROM_BOTTOM = "slide-in-from-bottom slide-out-to-bottom"

/**
 * The `size` classes are empty because a size means something different on each side, so the
 * compound variants decide. For example, `lg` on the right adds "sm:max-w-2xl", but on top it adds
 * nothing. `mangaReader` matches no compound variant, so a size has no effect on a drawer that
 * fills the window.
 */
export const DRAWER_STYLES = defineStyles({
    overlay: cva(["UI-Drawer__overlay duration-500", DIALOG_PANEL_LOOK.overlay]),
    content: cva(
        "UI-Drawer__content surface-float fixed z-overlay flex select-none flex-col gap-4 overflow-y-auto p-6 outline-none duration-500 ease-settle *:shrink-0 motion-safe:data-[state=closed]:animate-out motion-safe:data-[state=open]:animate-in",
        {
            variants: {
                side: {
                    right: "inset-y-0 right-0 w-full slide-in-from-right slide-out-to-right",
                    left: "inset-y-0 left-0 w-full slide-in-from-left slide-out-to-left",
                    top: "inset-x-0 top-0 slide-in-from-top slide-out-to-top lg:w-[calc(100%-20px)]",
                    bottom: ["inset-x-0 bottom-0 lg:w-[calc(100%-20px)]", FROM_BOTTOM],
                    mangaReader: ["inset-0 w-full border-0 bg-black bg-none shadow-none duration-300", FROM_BOTTOM],
                },
                size: { sm: "", md: "", lg: "", xl: "", full: "" },
                isFloating: {
                    true: "max-h-[calc(100dvh-30px)] rounded-xl lg:mx-2.5 lg:mb-2.5 lg:max-h-[calc(100dvh-40px)]",
                    false: "",
                },
            },
            compoundVariants: [
                { side: ["left", "right"], size: "sm", class: "sm:max-w-sm" },
                { side: ["left", "right"], size: "md", class: "sm:max-w-md" },
                { side: ["left", "right"], size: "lg", class: "sm:max-w-2xl" },
                { side: ["left", "right"], size: "xl", class: "sm:max-w-5xl" },
                { side: ["top", "bottom"], size: "full", class: "h-dvh" },
            ],
            defaultVariants: { side: "right", size: "md" },
        },
    ),
    close: cva(["UI-Drawer__close", DIALOG_PANEL_LOOK.close]),
    header: cva(["UI-Drawer__header", DIALOG_PANEL_LOOK.header]),
    footer: cva(["UI-Drawer__footer", DIALOG_PANEL_LOOK.footer]),
    title: cva(["UI-Drawer__title", DIALOG_PANEL_LOOK.title]),
    description: cva(["UI-Drawer__description", DIALOG_PANEL_LOOK.description]),
})

/**
 * `isFloating` is left out because `Drawer` derives it from `borderToBorder`.
 */
export type DrawerProps = DialogPanelProps &
    Omit<VariantProps<typeof DRAWER_STYLES.content>, "isFloating"> & {
        /**
         * Must accept a ref and DOM props, because Radix merges its own into this element. Without
         * a trigger, the drawer is opened through `open` or `defaultOpen`.
         */
        trigger?: ReactElement
        open?: boolean
        defaultOpen?: boolean
        onOpenChange?: (open: boolean) => void
        /** Whether the drawer fills the window. Overrides `side`. */
        borderToBorder?: boolean
        /** Whether the user can click the page behind the drawer. Such a click also closes the drawer. */
        allowOutsideInteraction?: boolean
        /**
         * Defaults to the opposite of `allowOutsideInteraction`. A value given here wins over that
         * default. Radix renders no overlay if this is false, so `overlayClass` then has no
         * effect.
         */
        modal?: boolean
        portalContainer?: HTMLElement | null
        overlayClass?: string
        contentClass?: string
    }

/**
 * `side` gets its default here although the styles have the same one, because `floatingPlace`
 * needs it too: it would treat an undefined side like `top` or `bottom` and set no height.
 */
export function Drawer({
    trigger,
    side = "right",
    size,
    open,
    defaultOpen,
    onOpenChange,
    borderToBorder = false,
    allowOutsideInteraction = false,
    modal = !allowOutsideInteraction,
    portalContainer,
    overlayClass,
    contentClass,
    ...panel
}: DrawerProps) {
    const [isOpen, changeOpen] = useOpenState({ open, defaultOpen, onOpenChange })
    const container = usePortalContainer(portalContainer)
    useOpenDrawersEntry(isOpen)

    // The remaining props are spread first, so the class names, styles and container set below
    // replace any that they contain.
    return (
        <Dialog.Root open={isOpen} onOpenChange={changeOpen} modal={modal}>
            {trigger && <Dialog.Trigger asChild>{trigger}</Dialog.Trigger>}
            <Dialog.Portal container={container}>
                <Dialog.Overlay className={cn(DRAWER_STYLES.overlay(), overlayClass)} />
                <DialogPanel
                    {...panel}
                    fallbackName="Drawer"
                    styles={DRAWER_STYLES}
                    container={container}
                    className={cn(
                        DRAWER_STYLES.content({
                            side: borderToBorder ? "mangaReader" : side,
                            size,
                            isFloating: !borderToBorder,
                        }),
                        contentClass,
                    )}
                    style={borderToBorder ? undefined : floatingPlace(side)}
                />
            </Dialog.Portal>
        </Dialog.Root>
    )
}

/**
 * Keeps a floating drawer below the title bar, at least 30px from the top. With a title bar of
 * 40px, a right drawer gets a top margin of 40px and a height of 100dvh - 60px, which leaves 20px
 * free at the bottom.
 */
function floatingPlace(side: DrawerProps["side"]) {
    const isUpright = side === "left" || side === "right"
    const marginTop = "max(30px, var(--title-bar-height))"
    // A height set here would override the classes, so top and bottom drawers get none. They are
    // as tall as their content, or use "h-dvh" if their size is `full`, up to the maximum height
    // of the floating style.
    return { marginTop, height: isUpright ? `calc(100dvh - 20px - ${marginTop})` : undefined }
}

/**
 * Lists the drawer in the atom while it's open. The cleanup runs when it closes and also when it
 * unmounts while open, so no id is left behind.
 */
function useOpenDrawersEntry(isOpen: boolean): void {
    const id = useId()
    const setOpenDrawers = useSetAtom(openDrawersAtom)

    useEffect(() => {
        if (!isOpen) return
        // Updater functions are needed because several drawers may change the list in a row.
        // Removal goes by id, not position, as drawers can close in any order: closing the first
        // of two keeps the second.
        setOpenDrawers((ids) => [...ids, id])
        return () => setOpenDrawers((ids) => ids.filter((other) => other !== id))
    }, [isOpen, id, setOpenDrawers])
}
