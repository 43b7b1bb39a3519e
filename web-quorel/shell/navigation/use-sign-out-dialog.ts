/*
 * Sets up the confirmation dialog for signing out; onLogout runs on confirmation.
 */
import { useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"

export function useSignOutDialog(onLogout: () => void) {
    return useConfirmationDialog({
        title: "Sign out",
        description: "Are you sure you want to sign out?",
        onConfirm: onLogout,
    })
}
