/*
 * Renders a warning box whose delete button opens a confirmation dialog instead of deleting right
 * away. Confirming closes the dialog, calls onDelete and covers the page with a loading overlay.
 * Two flags drive this: one for the open dialog, which also guards against a repeated
 * confirmation, and one for the running deletion. The second flag is reset just when the deletion
 * rejects, so a successful deletion relies on the caller to unmount the component.
 */
import { cva } from "class-variance-authority"
import { Trash2, TriangleAlert } from "lucide-react"
import { Dialog } from "radix-ui"
import { type ComponentProps, type ReactNode, useState } from "react"
import { Button } from "@/ui/feedback/button"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { Modal } from "@/ui/overlays/modal"
import { useInitialFocus } from "@/ui/overlays/use-initial-focus"

/**
 * The first class of each part carries no styling of its own here, but gives the part a stable
 * name for selectors.
 */
const DANGER_ZONE_STYLES = defineStyles({
    root: cva(
        "UI-DangerZone__root flex flex-col items-center gap-2 rounded-xl border border-red-500/40 border-dashed p-4 text-center sm:flex-row sm:items-start sm:text-left",
    ),
    icon: cva("UI-DangerZone__icon w-4 shrink-0 self-center text-danger sm:mt-1.5 sm:self-start"),
    title: cva("UI-DangerZone__title font-semibold text-danger text-lg"),
    dialogTitle: cva("UI-DangerZone__dialogTitle pr-8 font-medium text-lg"),
    dialogBody: cva("UI-DangerZone__dialogBody text-muted text-sm"),
    dialogAction: cva("UI-DangerZone__dialogAction flex justify-end gap-2"),
})

/**
 * The locale prop takes its type from these keys, so a language added here can be selected at
 * once. It needs the same keys as the others, because the component reads them from whichever
 * language is chosen.
 */
export const DANGER_ZONE_TEXTS = {
    en: {
        title: "Danger Zone",
        notice: "This action is irreversible.",
        delete: "Delete",
        question: "Are you sure you want to confirm this action ?",
        cancel: "Cancel",
    },
    fr: {
        title: "Zone de danger",
        notice: "Cette action est irréversible.",
        delete: "Supprimer",
        question: "Êtes-vous sûr de vouloir effectuer cette action ?",
        cancel: "Annuler",
    },
}

/**
 * The box fills itself, so it accepts no children. Other div props end up on the outer box, not on
 * the dialog.
 */
export type DangerZoneProps = Omit<ComponentProps<"div">, "children"> & {
    /** The action that the box warns about, such as "Delete playlist". */
    actionText?: ReactNode
    /**
     * Called when the user has confirmed. After a success, the caller must unmount this component, because its loading
     * overlay disappears only if the returned promise rejects.
     */
    onDelete?: () => unknown
    locale?: keyof typeof DANGER_ZONE_TEXTS
    /**
     * If false, the dialog still closes on confirmation, but nothing here shows that the deletion
     * is running.
     */
    showLoadingOverlayOnDelete?: boolean
    iconClass?: string
    titleClass?: string
    dialogTitleClass?: string
    dialogBodyClass?: string
    dialogActionClass?: string
}

/** A box with a warning and a button that calls `onDelete` after a confirmation. */
export function DangerZone({
    actionText,
    onDelete,
    locale = "en",
    showLoadingOverlayOnDelete = true,
    className,
    iconClass,
    titleClass,
    dialogTitleClass,
    dialogBodyClass,
    dialogActionClass,
    ...rest
}: DangerZoneProps) {
    const [isAsking, setIsAsking] = useState(false)
    const [isDeleting, setIsDeleting] = useState(false)
    // The ref goes to the cancel button, so pressing Enter right after the dialog has opened
    // doesn't delete anything.
    const { initialButton, focusInitial } = useInitialFocus()
    const texts = DANGER_ZONE_TEXTS[locale]

    function confirm() {
        // Ignore the second click of a double click, which hits the dialog while it closes.
        if (!isAsking) return
        // Close before calling onDelete. The next click then finds isAsking false and returns
        // early, even if the dialog is still fading out.
        setIsAsking(false)
        // If onDelete throws synchronously, the lines below are skipped and the overlay doesn't
        // appear.
        const deletion = onDelete?.()
        setIsDeleting(true)
        // Promise.resolve also accepts a handler that returns no promise. A rejection ends here,
        // so the caller has to tell the user about the failure itself.
        Promise.resolve(deletion).catch(() => setIsDeleting(false))
    }

    // The dialog's state is controlled by isAsking, so closing it through the modal's own means
    // has the same effect as the cancel button.
    return (
        <>
            {showLoadingOverlayOnDelete && isDeleting && <LoadingOverlay />}
            <div {...rest} className={cn(DANGER_ZONE_STYLES.root(), className)}>
                <TriangleAlert aria-hidden="true" className={cn(DANGER_ZONE_STYLES.icon(), iconClass)} />
                <div>
                    <h2 className={cn(DANGER_ZONE_STYLES.title(), titleClass)}>{texts.title}</h2>
                    <p className="text-sm">
                        <span className="font-semibold">{actionText}</span>
                        {`. ${texts.notice}`}
                    </p>
                    <Button
                        size="sm"
                        intent="alert-subtle"
                        leftIcon={<Trash2 />}
                        className="mt-2"
                        onClick={() => setIsAsking(true)}
                    >
                        {texts.delete}
                    </Button>
                </div>
            </div>
            <Modal open={isAsking} onOpenChange={setIsAsking} onOpenAutoFocus={focusInitial} contentClass="gap-2">
                <Dialog.Description asChild>
                    <h3 className={cn(DANGER_ZONE_STYLES.dialogTitle(), dialogTitleClass)}>{texts.question}</h3>
                </Dialog.Description>
                <Dialog.Description className={cn(DANGER_ZONE_STYLES.dialogBody(), dialogBodyClass)}>
                    {texts.notice}
                </Dialog.Description>
                <div className={cn(DANGER_ZONE_STYLES.dialogAction(), dialogActionClass)}>
                    <Button size="sm" intent="alert" onClick={confirm}>
                        {texts.delete}
                    </Button>
                    <Button ref={initialButton} size="sm" intent="gray-outline" onClick={() => setIsAsking(false)}>
                        {texts.cancel}
                    </Button>
                </div>
            </Modal>
        </>
    )
}
